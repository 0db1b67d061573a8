import { useRef } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { Button } from '@/core/components/buttons/Button';
import { noFocusRing } from '@/core/components/inputs/browserKeys';
import { CloseIcon, SearchIcon } from '@/core/components/pictures/icons';
import { textStyles, typedText } from '@/core/components/text/textStyles';
import { baseTranslator } from '@/localisation';

interface PlaceSearchProps {
  value: string;
  placeholder: string;
  onChangeText: (text: string) => void;
  onSubmit?: () => void;
  /** Searches around the device instead. */
  onUseLocation: () => void;
  fieldTestID: string;
  locationTestID: string;
}

/** Where to look for stores: a field, and below it the way to the device's own position. */
export function PlaceSearch({
  value,
  placeholder,
  onChangeText,
  onSubmit,
  onUseLocation,
  fieldTestID,
  locationTestID,
}: PlaceSearchProps) {
  const field = useRef<TextInput>(null);
  const clear = () => {
    onChangeText('');
    field.current?.focus();
  };
  return (
    <View style={styles.block}>
      <View style={styles.frame}>
        <SearchIcon />
        <TextInput
          ref={field}
          value={value}
          onChangeText={onChangeText}
          onSubmitEditing={onSubmit}
          placeholder={placeholder}
          placeholderTextColor={COLORS.BOULDER}
          accessibilityLabel={placeholder}
          autoCapitalize="words"
          autoCorrect={false}
          enterKeyHint="search"
          selectTextOnFocus
          style={styles.field}
          testID={fieldTestID}
        />
        {!!value && (
          <Button
            isInSheet
            variant="bare"
            onPress={clear}
            accessibilityLabel={baseTranslator.t('storeLocator.clear')}
            buttonStyles={styles.clear}
          >
            <CloseIcon width={20} height={20} />
          </Button>
        )}
      </View>
      <Button
        isInSheet
        caption={baseTranslator.t('PDP.storeLocator.currentLocation')}
        onPress={onUseLocation}
        numberOfLines={2}
        buttonStyles={styles.location}
        captionStyles={styles.locationText}
        testID={locationTestID}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  block: { alignItems: 'flex-start' },
  frame: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 50,
    paddingLeft: 14,
    borderWidth: 1,
    borderColor: COLORS.ALTO_GRAY,
    backgroundColor: COLORS.WHITE,
  },
  field: { ...noFocusRing, ...typedText, flex: 1, minWidth: 0, minHeight: 48, padding: 0, color: COLORS.BLACK },
  clear: { alignItems: 'center', justifyContent: 'center', width: 44, height: 44 },
  location: { justifyContent: 'center', minHeight: 44 },
  locationText: { ...textStyles.body, textAlign: 'left', textDecorationLine: 'underline' },
});
