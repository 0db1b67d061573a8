import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { PressableLinkText } from '@/core/components/text/PressableLinkText';
import { textStyles } from '@/core/components/text/textStyles';
import type { AddressFormRecord } from '@/domain/basket';
import { fullName, shortAddress } from '@/utilities/addressTexts';

interface AddressBlockDetailsProps {
  address: AddressFormRecord;
  changeText: string;
  onPressChange: () => void;
  testID: string;
}

/** The short form of an address, with a link for choosing another address. */
export function AddressBlockDetails({ address, changeText, onPressChange, testID }: AddressBlockDetailsProps) {
  return (
    <View testID={testID}>
      <Text style={styles.name}>{fullName(address)}</Text>
      <Text style={styles.text}>{shortAddress(address)}</Text>
      <PressableLinkText
        text={changeText}
        onPress={onPressChange}
        textStyle={styles.link}
        pressableContainerStyle={styles.linkArea}
        testID={`${testID}-change`}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  name: { ...textStyles.bodyStrong, color: COLORS.BLACK },
  text: { ...textStyles.body, marginTop: 2, color: COLORS.BLACK },
  link: { ...textStyles.body, marginBottom: 0 },
  linkArea: { alignSelf: 'flex-start', minHeight: 44, justifyContent: 'center' },
});
