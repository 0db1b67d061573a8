import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { Button } from '@/core/components/buttons/Button';
import { SheetPage } from '@/core/components/overlays/Sheet';
import { PressableLinkText } from '@/core/components/text/PressableLinkText';
import { textStyles } from '@/core/components/text/textStyles';
import { type CountryTextKey, countryTranslator } from '@/localisation';
import type { Place } from '@/services/checkout/addressValidation';
import { ValidationStatus } from '@/services/content/blocks';
import type { AddressVerdict } from '@/store/checkout/addressForm';
import { postalLines } from '@/utilities/addressTexts';

import { AddressItem } from './AddressItem';

interface Wording {
  title: CountryTextKey;
  description: CountryTextKey;
  button: CountryTextKey;
  /** True if the address can't be used. The customer then has to change it. */
  isFinal?: boolean;
}

const doubt: Wording = {
  title: 'checkout.addressValidation.closeStatePartialInvaildMatchTitle',
  description: 'checkout.addressValidation.closeStateMatchDescription',
  button: 'checkout.addressValidation.useSelectedAddress',
};

const wordings: Record<string, Wording> = {
  [ValidationStatus.PartialMatch]: {
    ...doubt,
    title: 'checkout.addressValidation.partialMatchTitle',
    description: 'checkout.addressValidation.partialMatchDescription',
  },
  [ValidationStatus.UndeliverableAddress]: {
    title: 'checkout.addressValidation.undeliverableAddressTitle',
    description: 'checkout.addressValidation.undeliverableAddressDescription',
    button: 'checkout.addressValidation.modifyMyAddress',
    isFinal: true,
  },
  [ValidationStatus.InvalidMatch]: {
    title: 'checkout.addressValidation.closeStatePartialInvaildMatchTitle',
    description: 'checkout.addressValidation.InvalidMatchDescription',
    button: 'checkout.addressValidation.editAddress',
    isFinal: true,
  },
};

const { t } = countryTranslator;

interface AddressValidationModalProps {
  verdict: AddressVerdict;
  /** Called with the chosen suggestion, or without one if the customer keeps the entered address. */
  onAccept: (suggestion?: Place) => void;
  onModify: (suggestion?: Place) => void;
}

/** Shows why the validation service doubts an address. Unless the address is unusable, also offers suggestions. */
export function AddressValidationModal({ verdict, onAccept, onModify }: AddressValidationModalProps) {
  const { status, address, suggestions } = verdict;
  const wording = wordings[status] ?? doubt;
  const [chosen, setChosen] = useState(suggestions[0]);

  const choice = (place: Place, isEntered = false) => (
    <AddressItem
      key={postalLines(place)}
      lines={postalLines(place)}
      isSelected={isEntered ? !chosen : chosen === place}
      onPress={() => setChosen(isEntered ? undefined : place)}
      testID={isEntered ? 'entered-address' : 'suggested-address'}
    />
  );

  return (
    <SheetPage
      title={t(wording.title)}
      footer={
        <>
          <Button
            variant="main"
            caption={t(wording.button).toUpperCase()}
            numberOfLines={2}
            onPress={() => (wording.isFinal ? onModify() : onAccept(chosen))}
            testID="use-checked-address"
          />
          {!wording.isFinal && (
            <PressableLinkText
              text={t('checkout.addressValidation.modifyMyAddress')}
              onPress={() => onModify(chosen)}
              textStyle={textStyles.body}
              pressableContainerStyle={styles.link}
              testID="modify-checked-address"
            />
          )}
        </>
      }
    >
      <Text style={styles.text}>{t(wording.description)}</Text>
      <Text style={styles.heading}>{t('checkout.addressValidation.enterAddressTitle')}</Text>
      {wording.isFinal ? (
        <Text style={[styles.text, styles.entered]}>{postalLines(address)}</Text>
      ) : (
        <View role="radiogroup">
          {choice(address, true)}
          {suggestions.length > 0 && (
            <Text style={styles.heading}>{t('checkout.addressValidation.suggestedAddressTitle')}</Text>
          )}
          {suggestions.map((place) => choice(place))}
        </View>
      )}
    </SheetPage>
  );
}

const styles = StyleSheet.create({
  text: { ...textStyles.body, flexShrink: 1, color: COLORS.BLACK },
  heading: { ...textStyles.bodyStrong, marginTop: 20, color: COLORS.BLACK },
  entered: { marginTop: 8 },
  link: { alignSelf: 'center', minHeight: 44, justifyContent: 'center' },
});
