import type { StackScreenProps } from '@react-navigation/stack';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { COLORS } from '@/constants/colors';
import { TEST_IDS } from '@/constants/testIds';
import { TextButton } from '@/core/components/buttons/TextButton';
import { Wheel, type WheelHandle, Wheels } from '@/core/components/inputs/Wheel';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';
import { useAppDispatch } from '@/store';
// eslint-disable-next-line @typescript-eslint/no-restricted-imports -- a page of the older address form
import { updateField } from '@/store/older/addressForm';

const { BUTTON_SELECT_PROVINCE_SELECTOR, SELECT_PROVINCE } = TEST_IDS.CHECKOUT_ADDRESS_FORM;

/** The wheel for province, state or country in the older address form. Forms now use `QAVSelectOptions`. */
export function PickerOptionsScreen({ navigation, route }: StackScreenProps<RouteParams, 'PickerOptionsScreen'>) {
  const { value: field, country, preSelectField } = route.params;
  const dispatch = useAppDispatch();
  const { bottom } = useSafeAreaInsets();
  const wheel = useRef<WheelHandle>(null);
  const isState = field === 'state';
  const regions = country === 'CA' ? 'forms.state.options.CA' : 'forms.state.options.US';
  const options = mergedTranslator.options(isState ? regions : 'forms.country.options');
  const [index, setIndex] = useState(() =>
    Math.max(isState ? options.findIndex(({ value }) => value === preSelectField) : 0, 0),
  );

  const select = () => {
    const chosen = options[wheel.current?.turningTo() ?? index];
    dispatch(updateField({ name: isState ? 'state' : 'country', value: String(chosen?.value ?? '') }));
    navigation.goBack();
  };

  return (
    <View style={styles.screen}>
      <View style={[styles.panel, { paddingBottom: bottom + 16 }]}>
        <TextButton
          text={mergedTranslator.t('profile.personalInfo.done')}
          onPress={select}
          buttonStyle={styles.button}
          textStyle={styles.buttonText}
          testID={BUTTON_SELECT_PROVINCE_SELECTOR}
        />
        <Wheels>
          <Wheel
            ref={wheel}
            choices={options.map(({ label }, position) => ({ value: position, label }))}
            value={index}
            onChange={setIndex}
            accessibilityLabel={mergedTranslator.t(isState ? 'forms.state.label' : 'forms.country.label')}
            testID={SELECT_PROVINCE}
          />
        </Wheels>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'flex-end' },
  panel: { borderTopWidth: 1, borderColor: COLORS.MERCURY_GRAY, backgroundColor: COLORS.WHITE },
  button: { alignSelf: 'flex-end', justifyContent: 'center', minHeight: 52, paddingHorizontal: 20 },
  buttonText: { ...textStyles.bodyStrong, color: COLORS.BLACK },
});
