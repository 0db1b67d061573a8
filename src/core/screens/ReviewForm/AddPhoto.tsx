import { type Ref, useRef } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH } from '@/constants/device';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { type Focusable, useFocusWithoutKeyboard } from '@/core/components/inputs/formInput';
import { AppImage } from '@/core/components/pictures/AppImage';
import { CloseIcon } from '@/core/components/pictures/icons';
import { textStyles } from '@/core/components/text/textStyles';
import { useOneAtATime } from '@/core/shared/useOneAtATime';
import { mergedTranslator } from '@/localisation';
import { useAppDispatch, useAppSelector } from '@/store';
import { onAddImageButton, removeImagesUrl } from '@/store/reviews';

interface AddPhotoProps {
  ref?: Ref<Focusable>;
  error?: string;
  /** Id of the view with the error message. */
  messageId?: string;
}

/** Shows the photos of a review, and an empty tile for each photo that can still be added. */
export function AddPhoto({ ref, error, messageId }: AddPhotoProps) {
  const dispatch = useAppDispatch();
  const photos = useAppSelector(({ reviews }) => reviews.uploadedImages);
  const { run } = useOneAtATime();
  const firstEmpty = useRef<View>(null);
  useFocusWithoutKeyboard(ref, firstEmpty);

  return (
    <View>
      <View style={styles.tiles}>
        {photos.map((photo, slot) =>
          photo ? (
            <View key={slot} style={styles.tile}>
              <AppImage source={photo} style={styles.photo} contentFit="contain" />
              <Pressable
                style={dimWhilePressed(styles.remove)}
                hitSlop={8}
                onPress={() => dispatch(removeImagesUrl(slot))}
                role="button"
                accessibilityLabel={mergedTranslator.t('PDP.reviews.submitDynamicForm.removePhoto', {
                  number: slot + 1,
                })}
                testID={`remove-photo-${slot + 1}`}
              >
                <CloseIcon width={22} height={22} strokeWidth={1.5} color={COLORS.WHITE} />
              </Pressable>
            </View>
          ) : (
            <Pressable
              key={slot}
              ref={slot === photos.indexOf(false) ? firstEmpty : undefined}
              style={dimWhilePressed([styles.tile, styles.empty])}
              onPress={() => void run(() => dispatch(onAddImageButton(slot)))}
              role="button"
              accessibilityLabel={mergedTranslator.t('PDP.reviews.submitDynamicForm.addPhoto')}
              accessibilityHint={error}
              aria-describedby={messageId}
              testID={`add-photo-${slot + 1}`}
            >
              <View style={styles.plus} />
              <View style={[styles.plus, styles.upright]} />
            </Pressable>
          ),
        )}
      </View>
      <Text style={styles.note}>{mergedTranslator.t('PDP.reviews.submitDynamicForm.sizeAndAmountOfImage')}</Text>
    </View>
  );
}

/** Tile size: three tiles fit in a row. */
const TILE = DEVICE_WIDTH * 0.23;

const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 10 },
  tile: { width: TILE, height: TILE },
  empty: { alignItems: 'center', justifyContent: 'center', backgroundColor: COLORS.GALLERY },
  photo: { width: '100%', height: '100%' },
  remove: {
    position: 'absolute',
    top: -8,
    right: -8,
    width: 26,
    height: 26,
    borderRadius: 13,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: COLORS.BLACK,
  },
  plus: { position: 'absolute', width: 24, height: 2, backgroundColor: COLORS.BLACK },
  upright: { transform: [{ rotate: '90deg' }] },
  note: { ...textStyles.small, marginTop: 10, color: COLORS.BOULDER },
});
