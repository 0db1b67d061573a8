import { StyleSheet } from 'react-native';

import { ACCESSIBILITY_LABELS } from '@/constants/accessibilityLabels';
import { DEVICE_WIDTH } from '@/constants/device';
import { STYLES } from '@/constants/styles';
import { Button } from '@/core/components/buttons/Button';
import { ShareIcon } from '@/core/components/pictures/icons';
import { mergedTranslator } from '@/localisation';
import { shareContent } from '@/platform/share';
import { logged, succeeds } from '@/services/logged';

interface ExternalShareProps {
  url: string;
  title: string;
}

const share = ({ url, title }: ExternalShareProps) =>
  succeeds(
    logged('PDP Share product action', 'Error while trying to share a product', () =>
      shareContent({ title, message: title, url }),
    ),
  );

/** Opens the system's share sheet for the product. */
export const ExternalShare = (product: ExternalShareProps) => (
  <Button
    isInSheet
    variant="outline"
    type={STYLES.ICON_TEXT_BTN}
    icon={<ShareIcon />}
    caption={mergedTranslator.t('PDP.share').toUpperCase()}
    onPress={() => void share(product)}
    testID={ACCESSIBILITY_LABELS.SHARE_BUTTON}
    containerStyles={styles.place}
    buttonStyles={styles.button}
    buttonContentStyles={styles.content}
  />
);

const styles = StyleSheet.create({
  place: { alignSelf: 'center' },
  button: { width: DEVICE_WIDTH / 2, minHeight: 40 },
  content: { gap: 10 },
});
