import { type ReactNode, useId } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH, IPHONE_WIDTH, isiOS } from '@/constants/device';
import { FORM_FIELD_TYPE } from '@/constants/reviews';
import { FieldMessage } from '@/core/components/inputs/FieldMessage';
import { shownError } from '@/core/components/inputs/formInput';
import { QAVSelectOptions } from '@/core/components/inputs/QAVSelectOptions';
import { QAVTextInput } from '@/core/components/inputs/QAVTextInput';
import { textStyles } from '@/core/components/text/textStyles';
import { QAVCheckbox } from '@/core/shared/QAVCheckbox';
import type { FormInputs } from '@/core/shared/useFormFields';
import type { ReviewFormEntry } from '@/domain/review';

import { AddPhoto } from './AddPhoto';
import { idsOf, isContainer, isEmailField, type ReviewValues, typeOf } from './formRules';
import { SliderInput } from './SliderInput';
import { StarScale } from './StarScale';

interface ReviewFormSectionProps {
  entry: ReviewFormEntry;
  form: FormInputs<ReviewValues>;
  /** Returns the id of the next text field, which the keyboard's return key focuses. */
  nextOf: (id: string) => string | undefined;
  /** Called with the view of each field, and with null when the field unmounts. */
  onField: (id: string, field: View | null) => void;
  isNested?: boolean;
}

const LONGEST_LABEL_IN_ROW = 15;

/** Returns whether to put the fields side by side. This needs a wide screen and short labels. */
const shouldUseGroup = (fields: readonly ReviewFormEntry[]) =>
  DEVICE_WIDTH >= IPHONE_WIDTH.LARGEST &&
  fields.every(({ data }) => (data?.Label ?? '').trim().length <= LONGEST_LABEL_IN_ROW);

/** Shows an entry of the form's definition: a field, or a group of entries. */
export function ReviewFormSection({ entry, isNested = false, ...rest }: ReviewFormSectionProps) {
  if (!isContainer(entry)) return <ReviewFormInput entry={entry} isNested={isNested} {...rest} />;
  const { Label, Fields = [] } = entry;
  const inRow = isNested && shouldUseGroup(Fields);
  return (
    <View style={!isNested && styles.section}>
      {!isNested && Label ? (
        <Text style={styles.title} role="heading">
          {Label}
        </Text>
      ) : null}
      <View style={inRow && styles.row}>
        {Fields.map((child) => (
          <View key={child._id ?? child.Id} style={inRow && styles.inRow}>
            <ReviewFormSection entry={child} isNested {...rest} />
          </View>
        ))}
      </View>
    </View>
  );
}

const SHOW_THEIR_ERROR: readonly string[] = [
  FORM_FIELD_TYPE.TEXT_FIELD,
  FORM_FIELD_TYPE.TEXT_AREA,
  FORM_FIELD_TYPE.SELECT,
  FORM_FIELD_TYPE.TOOGLE_INPUT,
];

function ReviewFormInput({ entry, form, nextOf, onField, isNested }: ReviewFormSectionProps) {
  const messageId = useId();
  const { Id = '', data } = entry;
  if (data?.Hidden) return null;
  const type = typeOf(entry);
  const label = data?.Label ?? '';
  const input = form.input(Id, nextOf(Id));
  const testID = `review-${Id}`;
  const help = isNested ? data?.Message : undefined;
  const error = idsOf(entry)
    .map((id) => shownError(form.input(id)))
    .find(Boolean);

  const draw = (): ReactNode => {
    switch (type) {
      case FORM_FIELD_TYPE.TEXT_FIELD:
      case FORM_FIELD_TYPE.TEXT_AREA:
        return (
          <QAVTextInput
            {...input}
            value={String(input.value ?? '')}
            label={label}
            help={help}
            {...(isEmailField(Id) ? { kind: 'email' } : { autoCorrect: isiOS() })}
            {...(type === FORM_FIELD_TYPE.TEXT_AREA && { numberOfLines: 5, maxLength: undefined })}
            outerContainerStyle={styles.input}
            testID={testID}
          />
        );
      case FORM_FIELD_TYPE.SELECT:
        return (
          <QAVSelectOptions
            {...input}
            value={String(input.value ?? '')}
            options={(data?.Options ?? []).flatMap(({ Label: name, Value: value }) =>
              name?.trim() ? { label: name, value } : [],
            )}
            placeholder={entry.Label || label}
            help={help}
            accessibilityLabel={label}
            viewContainerStyle={styles.input}
            testID={testID}
          />
        );
      case FORM_FIELD_TYPE.TOOGLE_INPUT:
        return (
          <QAVCheckbox
            {...input}
            value={input.value === true}
            textSingle={label}
            help={help}
            accessibilityLabel={label}
            testID={testID}
          />
        );
      case FORM_FIELD_TYPE.RATING:
        return (
          <StarScale
            ref={input.ref}
            value={input.value}
            onChange={input.onChange}
            label={label}
            error={error}
            messageId={messageId}
            testID={testID}
          />
        );
      case FORM_FIELD_TYPE.SLIDER:
        return (
          data && <SliderInput field={data} value={Number(input.value)} onChange={input.onChange} testID={testID} />
        );
      case FORM_FIELD_TYPE.PHOTO:
        return <AddPhoto ref={input.ref} error={error} messageId={messageId} />;
      default:
        return null;
    }
  };

  return (
    <View ref={(field) => onField(Id, field)} style={styles.field}>
      {draw()}
      {!SHOW_THEIR_ERROR.includes(type) && <FieldMessage id={messageId} text={error ?? ''} help={help} />}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { marginBottom: 26 },
  title: { ...textStyles.subheading, marginBottom: 12, color: COLORS.BLACK },
  row: { flexDirection: 'row', gap: 12 },
  inRow: { flex: 1 },
  field: { marginBottom: 14 },
  input: { marginBottom: 0 },
});
