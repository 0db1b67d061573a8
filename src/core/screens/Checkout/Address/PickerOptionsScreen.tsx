import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { TextButton } from '@/core/components/buttons/TextButton';
import { Wheel } from '@/core/components/inputs/Wheel';
import { baseTranslator } from '@/localisation';
import { useAppDispatch } from '@/store';
import { updateField } from '@/store/checkout/olderAddressForm';

interface PickerOptionsScreenProps {
  navigation: { goBack: () => void };
  route: { params: { value: 'state' | 'country'; country?: string; preSelectField?: string } };
}

/** A province, state or country on a wheel at the foot of the screen. Forms use a drop-down today. */
export function PickerOptionsScreen({ navigation, route }: PickerOptionsScreenProps) {
  const { value, country, preSelectField } = route.params;
  const dispatch = useAppDispatch();
  const regions = country === 'CA' ? 'forms.state.options.CA' : 'forms.state.options.US';
  const options = baseTranslator.options(value === 'state' ? regions : 'forms.country.options');
  const [index, setIndex] = useState(() =>
    Math.max(value === 'state' ? options.findIndex((option) => option.value === preSelectField) : 0, 0),
  );

  return (
    <View style={styles.screen}>
      <View style={styles.panel}>
        <TextButton
          text={baseTranslator.t('profile.personalInfo.done')}
          onPress={() => {
            dispatch(updateField({ name: value, value: String(options[index]?.value ?? '') }));
            navigation.goBack();
          }}
        />
        <Wheel
          choices={options.map(({ label }, position) => ({ value: position, label }))}
          value={index}
          onChange={setIndex}
          accessibilityLabel={baseTranslator.t(value === 'state' ? 'forms.state.label' : 'forms.country.label')}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'flex-end' },
  panel: { alignItems: 'flex-end', padding: 16, backgroundColor: COLORS.WHITE },
});
