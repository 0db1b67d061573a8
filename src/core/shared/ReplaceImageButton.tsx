import { StyleSheet } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH } from '@/constants/device';
import { Button } from '@/core/components/buttons/Button';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';
import { showActionSheet } from '@/platform/dialogs';
import { useAppDispatch } from '@/store';
import { takePhoto, uploadPhoto } from '@/store/visualSearch';

/** Lets the customer choose another photo for the visual search. */
export function ReplaceImageButton() {
  const dispatch = useAppDispatch();
  const caption = mergedTranslator.t('PDP.syte.searchResult.replaceImage');

  const replace = async () => {
    const choice = await showActionSheet({
      title: caption,
      options: [
        mergedTranslator.t('PDP.syte.searchResult.takePhoto'),
        mergedTranslator.t('PDP.syte.searchResult.selectLibrary'),
        mergedTranslator.t('PDP.syte.searchResult.cancel'),
      ],
      cancelIndex: 2,
    });
    if (choice === 0) await dispatch(takePhoto());
    if (choice === 1) await dispatch(uploadPhoto());
  };
  return (
    <Button
      caption={caption}
      onPress={() => void replace()}
      buttonStyles={styles.button}
      captionStyles={styles.caption}
      testID="button-replace-image"
    />
  );
}

const styles = StyleSheet.create({
  button: {
    minWidth: DEVICE_WIDTH / 3,
    minHeight: 32,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderWidth: 1,
    borderColor: COLORS.MERCURY_GRAY,
    borderRadius: 4,
    backgroundColor: COLORS.WHITE,
  },
  caption: { ...textStyles.tinyStrong, color: COLORS.BLACK },
});
