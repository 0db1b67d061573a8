import type { TextFieldProps } from '@/core/components/inputs/FormTextInput';
import { QAVTextInput } from '@/core/components/inputs/QAVTextInput';

const KINDS = { name: 'nameOnCard', card: 'cardNumber' } as const;

interface FormInputProps extends Omit<TextFieldProps, 'kind'> {
  label: keyof typeof KINDS;
  placeholder: string;
}

export const FormInput = ({ label, placeholder, ...field }: FormInputProps) => (
  <QAVTextInput {...field} kind={KINDS[label]} label={placeholder} testID={`add-card-${label}`} />
);
