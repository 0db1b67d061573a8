import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';

import { ACCESSIBILITY_LABELS } from '@/constants/accessibilityLabels';
import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT } from '@/constants/device';
import { BrandStyleSheet } from '@/core/components/layout/BrandStyleSheet';
import { useBottomInset } from '@/core/components/layout/screenEdges';
import { LogoContainer } from '@/core/shared/LogoContainer/LogoContainer';

/** A white page with the brand's logo at the top. A tap outside the inputs closes the keyboard. */
export function AuthTemplate({ children }: { children: ReactNode }) {
  const paddingBottom = useBottomInset();
  return (
    <ScrollView
      style={styles.page}
      contentContainerStyle={[styles.content, { paddingBottom }]}
      keyboardShouldPersistTaps="handled"
      automaticallyAdjustKeyboardInsets
      testID={ACCESSIBILITY_LABELS.LOGINSCREEN_AUTHTEMPLATEVIEW}
    >
      <View style={styles.block} testID={ACCESSIBILITY_LABELS.LOGINSCREEN_AUTHTEMPLATEVIEWVIEW}>
        <LogoContainer containerStyle={styles.logo} />
        {children}
      </View>
    </ScrollView>
  );
}

const styles = BrandStyleSheet.create({
  page: { backgroundColor: COLORS.WHITE },
  content: { alignItems: 'center', minHeight: DEVICE_HEIGHT },
  block: { alignItems: 'center', marginBottom: DEVICE_HEIGHT * 0.02, ios: { marginTop: DEVICE_HEIGHT * 0.05 } },
  logo: { marginTop: DEVICE_HEIGHT * 0.12 },
});
