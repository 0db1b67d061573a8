import { StyleSheet, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { STYLES } from '@/constants/styles';
import { Button } from '@/core/components/buttons/Button';
import { EditIcon } from '@/core/components/pictures/icons';
import type { SavedAddress } from '@/domain/customer';
import { countryTranslator } from '@/localisation';
import { fullName, postalLines } from '@/utilities/addressTexts';

import { AddressItem } from './AddressItem';

interface AddressListProps {
  addresses: readonly SavedAddress[];
  chosenId: string | undefined;
  onChoose: (id: string) => void;
  onEdit: (address: SavedAddress) => void;
}

const CountryName: Record<string, string> = { CA: 'CANADA', US: 'USA' };

const linesOf = (address: SavedAddress) =>
  [postalLines({ ...address, country: CountryName[address.country] }), address.phone].filter(Boolean).join('\n');

/** The list of saved addresses, from which the customer selects one. */
export function AddressList({ addresses, chosenId, onChoose, onEdit }: AddressListProps) {
  const edit = countryTranslator.t('checkout.rightSideMenu.edit');
  return (
    <View role="radiogroup" accessibilityLabel={countryTranslator.t('checkout.addressScreen.AddressBook')}>
      {addresses.map((address, position) => (
        <View key={address.address_id} style={styles.row}>
          <AddressItem
            name={fullName(address)}
            lines={linesOf(address)}
            isSelected={address.address_id === chosenId}
            onPress={() => onChoose(address.address_id)}
            testID={`saved-address-${position}`}
          />
          <Button
            type={STYLES.ICON_BTN}
            icon={<EditIcon />}
            accessibilityLabel={`${edit}: ${address.addressOne}`}
            onPress={() => onEdit(address)}
            buttonStyles={styles.edit}
            testID={`edit-address-${position}`}
          />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: COLORS.ALTO,
  },
  edit: { alignItems: 'flex-end', minWidth: 44, minHeight: 44, paddingTop: 8 },
});
