import { ScrollView, StyleSheet, View } from 'react-native';

import { ChoiceButton } from '@/core/shared/ProductParts/ChoiceButton';
import { mergedTranslator } from '@/localisation';

import { isSoldOut } from './sizeChoice';
import type { ItemChoice } from './useItemChoice';

/** Buttons for the sizes of an item that is being moved to the bag, and for its lengths if it has any. */
export const SizeRows = ({ choice, isCentred = false }: { choice: ItemChoice; isCentred?: boolean }) => (
  <View style={styles.rows}>
    {choice.sizes.length > 0 && (
      <ScrollView
        horizontal
        scrollsToTop={false}
        bounces={false}
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={[styles.row, isCentred && styles.centred]}
      >
        {choice.sizes.map((sku) => {
          const { value, label = value } = sku.size;
          return (
            <ChoiceButton
              key={value}
              caption={label}
              name={[
                `${mergedTranslator.t('PDP.sizes.size')} ${label}`,
                isSoldOut(sku) && mergedTranslator.t('PDP.sizes.soldOut'),
              ]}
              isSelected={sku === choice.sku}
              isAvailable={!isSoldOut(sku)}
              choose={() => choice.handleSelectSizePress(value)}
              testID={`wishlist-size-${value}`}
            />
          );
        })}
      </ScrollView>
    )}
    {choice.lengths.length > 0 && (
      <ScrollView
        horizontal
        scrollsToTop={false}
        bounces={false}
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={[styles.row, isCentred && styles.centred]}
      >
        {choice.lengths.map(({ value, name }) => (
          <ChoiceButton
            key={value}
            isLength
            caption={name.toUpperCase()}
            name={[`${mergedTranslator.t('PDP.sizes.length')} ${name}`]}
            isSelected={value === choice.length}
            isAvailable
            choose={() => choice.handleSelectLengthPress(value)}
            testID={`wishlist-length-${value}`}
          />
        ))}
      </ScrollView>
    )}
  </View>
);

const styles = StyleSheet.create({
  rows: { gap: 12 },
  row: { flexDirection: 'row', gap: 10 },
  centred: { flexGrow: 1, justifyContent: 'center' },
});
