import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, isiOS } from '@/constants/device';
import { KEYS, MODALS, STACKS } from '@/constants/navigation';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';
import type { ScreenNavigation } from '@/routing/navigationBarParams';
import { useAppDispatch } from '@/store';
import { navigateToSyteGallery } from '@/store/visualSearch';

interface IconsPanelProps {
  navigation: Pick<ScreenNavigation, 'navigate'>;
  isSyteActive: boolean;
}

/** Shortcuts to other ways of finding a product. */
export function IconsPanel({ navigation, isSyteActive }: IconsPanelProps) {
  const dispatch = useAppDispatch();
  return (
    <View style={styles.panel}>
      <Shortcut
        caption={mergedTranslator.t('search.tagScanner')}
        onPress={() => navigation.navigate(STACKS.MODALS_STACK, { screen: MODALS.TAG_SCANNER_MODAL })}
      >
        <Path d="M2 8V2h6M20 2h6v6M26 20v6h-6M8 26H2v-6M8 8.5v11M11.5 8.5v11M14 8.5v11M17 8.5v11M20 8.5v11" {...line} />
      </Shortcut>
      <Shortcut
        caption={mergedTranslator.t('PDP.storeLocator.findAStore')}
        onPress={() =>
          navigation.navigate(STACKS.STORE_LOCATOR_STACK, { screen: KEYS.STORE_FINDER, cameFrom: 'search' })
        }
      >
        <Path d="M14 26S4.5 17.5 4.5 11a9.5 9.5 0 0 1 19 0C23.5 17.5 14 26 14 26Z" {...line} />
        <Circle cx={14} cy={11} r={3.4} {...line} />
      </Shortcut>
      {isSyteActive && (
        <Shortcut
          caption={mergedTranslator.t('search.visualSearch')}
          onPress={() => dispatch(navigateToSyteGallery('search-bar'))}
        >
          <Path d="M2 8h6l2.2-3.500h7.600L20 8h6v15.500H2Z" {...line} />
          <Circle cx={14} cy={15.3} r={4.6} {...line} />
        </Shortcut>
      )}
    </View>
  );
}

const line = { stroke: COLORS.BLACK, strokeWidth: 1.3, strokeLinecap: 'round', strokeLinejoin: 'round' } as const;

interface ShortcutProps {
  caption: string;
  onPress: () => void;
  /** SVG content, 28 by 28. */
  children: ReactNode;
}

const Shortcut = ({ caption, onPress, children }: ShortcutProps) => (
  <Pressable role="button" onPress={onPress} style={dimWhilePressed(styles.shortcut)}>
    <View style={styles.icon}>
      <Svg width={28} height={28} viewBox="0 0 28 28" fill="none">
        {children}
      </Svg>
    </View>
    <Text style={styles.caption}>{caption}</Text>
  </Pressable>
);

const styles = StyleSheet.create({
  panel: {
    minHeight: DEVICE_HEIGHT * (isiOS() ? 0.11 : 0.15),
    paddingBottom: 8,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: COLORS.ALTO,
  },
  shortcut: { flex: 1, alignItems: 'center', gap: 4 },
  icon: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center' },
  caption: { ...textStyles.small, color: COLORS.BLACK, textAlign: 'center' },
});
