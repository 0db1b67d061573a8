import { StyleSheet } from 'react-native';

import { Button } from '@/core/components/buttons/Button';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';

/** The link on empty pages that leads back to the shop. */
export const ReturnToShop = ({ onPress }: { onPress?: () => void }) => (
  <Button
    role="link"
    caption={mergedTranslator.t('tagScanner.returnHome').toUpperCase()}
    onPress={onPress}
    buttonStyles={styles.area}
    captionStyles={styles.caption}
    testID="link-return-to-shop"
  />
);

const styles = StyleSheet.create({
  area: { padding: 16, alignItems: 'center' },
  caption: { ...textStyles.bodyStrong, textDecorationLine: 'underline' },
});
