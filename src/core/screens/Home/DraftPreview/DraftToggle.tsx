import { type StyleProp, StyleSheet, Switch, Text, View, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';

import { DraftIcon } from './icons';

interface DraftToggleProps {
  isActive: boolean;
  /** Only changes the colours. A press still calls `onToggle`, which then asks for a draft and a language. */
  disabled?: boolean;
  onToggle: () => void;
  style?: StyleProp<ViewStyle>;
}

export function DraftToggle({ isActive, disabled, onToggle, style }: DraftToggleProps) {
  const label = mergedTranslator.t('draftModal.body.toggle');
  const knob = disabled ? COLORS.TOGGLE_DISABLED : COLORS.WHITE;
  return (
    <View style={[styles.row, style]}>
      <View style={styles.name}>
        <DraftIcon />
        <Text style={styles.label}>{label}</Text>
      </View>
      <Switch
        value={isActive}
        onValueChange={onToggle}
        thumbColor={knob}
        trackColor={{ false: COLORS.TOGGLE_OFF, true: COLORS.LIMEGREEN }}
        ios_backgroundColor={COLORS.TOGGLE_OFF}
        accessibilityLabel={label}
        testID="draft-switch"
        {...({ activeThumbColor: knob } as object)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  name: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  label: { ...textStyles.leadStrong, color: COLORS.BLACK },
});
