import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH } from '@/constants/device';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { pressOnReturn } from '@/core/components/inputs/browserKeys';
import { LEAST_BOTTOM_INSET } from '@/core/components/layout/tabBarStyles';
import { textStyles } from '@/core/components/text/textStyles';
import { BetaAccess } from '@/core/shared/BetaAccess/BetaAccess';
import { openOutside } from '@/core/shared/openOutside';
import { LogService } from '@/runtime/LogService';
import type { CmsFooterItem } from '@/services/content/translators';

/** Links to pages outside the app, and the version of the app. */
export function FooterPanel({ items = [] }: { items?: readonly CmsFooterItem[] }) {
  const { bottom } = useSafeAreaInsets();

  const open = async (address: string) => {
    if (await openOutside(address)) return;
    LogService.warn('HomePanel.actionEventHandler()', `Don't know how to open URI: ${address}`);
  };

  return (
    <View style={[styles.panel, { marginBottom: DEVICE_WIDTH * 0.2 + Math.max(bottom, LEAST_BOTTOM_INSET) }]}>
      <View>
        {items.map(({ panel_footer_item_id: id, label = '', item_url: address }, index) => (
          <Pressable
            key={id ?? index}
            style={dimWhilePressed(styles.link)}
            onPress={() => void open(address)}
            role="link"
            {...pressOnReturn(() => void open(address))}
          >
            <Text style={styles.label} numberOfLines={1}>
              {label.toUpperCase()}
            </Text>
          </Pressable>
        ))}
      </View>
      <BetaAccess />
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { flexDirection: 'row', flexWrap: 'wrap', backgroundColor: COLORS.ALABASTER },
  link: { minWidth: 180, minHeight: 20, marginVertical: 12, marginLeft: 16 },
  label: { ...textStyles.label, color: COLORS.BLACK, textDecorationLine: 'underline' },
});
