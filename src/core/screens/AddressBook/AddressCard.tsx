import type { Ref } from 'react';
import { Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import type { ButtonProps } from '@/core/components/buttons/Button';
import { CaptionButton } from '@/core/components/buttons/CaptionButton';
import { BrandStyleSheet } from '@/core/components/layout/BrandStyleSheet';
import { textStyles } from '@/core/components/text/textStyles';
import { useOneAtATime } from '@/core/shared/useOneAtATime';
import type { SavedAddress } from '@/domain/customer';
import { countryTranslator } from '@/localisation';
import { fullName, placeLine } from '@/utilities/addressTexts';

interface AddressCardProps {
  address: SavedAddress;
  onEdit: () => void;
  onDelete: () => void;
  onMakeDefault: () => Promise<void>;
  testID: string;
  /** The name on the address. */
  ref?: Ref<Text>;
}

const { t } = countryTranslator;

interface ActionProps extends Pick<ButtonProps, 'onPress' | 'disabled' | 'testID'> {
  caption: string;
  /** Identifies the address in the button's name for screen readers. */
  street: string;
}

const Action = ({ caption, street, ...button }: ActionProps) => (
  <View style={styles.actionWithRule}>
    <CaptionButton
      {...button}
      caption={caption}
      accessibilityLabel={`${caption}: ${street}`}
      // The buttons are close together: with a larger touch area, "Delete" would take presses meant for "Edit".
      hitSlop={0}
      captionStyles={styles.actionText}
      buttonContainerStyle={styles.action}
    />
    <View style={styles.rule} />
  </View>
);

export function AddressCard({ address, onEdit, onDelete, onMakeDefault, testID, ref }: AddressCardProps) {
  const { addressOne, addressTwo, city, state, zipcode, country, preferred } = address;
  const { isBusy, run } = useOneAtATime();
  const actionFor = (name: string) => ({ street: addressOne, testID: `${testID}-${name}` });

  return (
    <View style={[styles.card, preferred && styles.defaultCard]} testID={testID}>
      <View style={styles.firstLine}>
        <Text ref={ref} accessible style={styles.name}>
          {fullName(address)}
        </Text>
        {preferred && (
          <View style={styles.badge}>
            <Text style={styles.badgeText}>{t('profile.defaultAddress')}</Text>
          </View>
        )}
      </View>
      <Text style={styles.line}>{`${addressOne} ${addressTwo}`.trim()}</Text>
      <Text style={styles.line}>{placeLine(city, state, zipcode, country)}</Text>
      <View style={styles.actionArea}>
        <View style={styles.actions}>
          <Action {...actionFor('edit')} caption={t('profile.addressBook.captionEdit')} onPress={onEdit} />
          <Action {...actionFor('delete')} caption={t('profile.addressBook.captionDelete')} onPress={onDelete} />
          {!preferred && (
            <Action
              {...actionFor('make-default')}
              caption={t('profile.addressBook.captionDefault')}
              onPress={() => void run(onMakeDefault)}
              disabled={isBusy}
            />
          )}
        </View>
      </View>
    </View>
  );
}

const styles = BrandStyleSheet.create({
  card: {
    gap: 2,
    paddingTop: 14,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: COLORS.ALTO_GRAY,
  },
  defaultCard: {
    borderColor: 'transparent',
    backgroundColor: COLORS.MEDIUM_BEIGE,
    tovrin: { backgroundColor: COLORS.STRONG_GREY },
  },
  firstLine: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8, marginBottom: 4 },
  name: { ...textStyles.leadStrong, flexGrow: 1, flexShrink: 1, color: COLORS.BLACK },
  badge: { paddingVertical: 3, paddingHorizontal: 8, borderRadius: 2, backgroundColor: COLORS.BLACK },
  badgeText: { ...textStyles.smallStrong, color: COLORS.WHITE },
  line: { ...textStyles.body, color: COLORS.BLACK },
  // Clips the separator after the last button of each row.
  actionArea: { overflow: 'hidden' },
  actions: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', marginRight: -1 },
  actionWithRule: { flexDirection: 'row', alignItems: 'center' },
  action: { minHeight: 44, paddingHorizontal: 10 },
  actionText: { ...textStyles.body, color: COLORS.BLACK, textDecorationLine: 'underline' },
  rule: { width: 1, height: 16, backgroundColor: COLORS.BLACK },
});
