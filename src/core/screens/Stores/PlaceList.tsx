import type { ReactElement } from 'react';
import { FlatList, Pressable, StyleSheet, Text } from 'react-native';

import { COLORS } from '@/constants/colors';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { useBottomInset } from '@/core/components/layout/screenEdges';
import { textStyles } from '@/core/components/text/textStyles';
import { storeLocatorPlaceSort } from '@/utilities/stores';

interface PlaceListProps<Place> {
  places: readonly Place[];
  labelOf: (name: string) => string;
  onChoose: (place: Place) => void;
  header?: ReactElement;
}

/** A list of countries, provinces or cities to choose from. */
export function PlaceList<Place extends { name: string }>({
  places,
  labelOf,
  onChoose,
  header,
}: PlaceListProps<Place>) {
  const paddingBottom = useBottomInset();
  return (
    <FlatList
      data={storeLocatorPlaceSort(places)}
      keyExtractor={({ name }) => name}
      ListHeaderComponent={header}
      style={styles.list}
      contentContainerStyle={{ paddingBottom }}
      renderItem={({ item }) => (
        <Pressable
          accessibilityRole="button"
          testID={item.name}
          onPress={() => onChoose(item)}
          style={dimWhilePressed(styles.row)}
        >
          <Text style={styles.name}>{labelOf(item.name)}</Text>
        </Pressable>
      )}
    />
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  row: {
    justifyContent: 'center',
    minHeight: 52,
    paddingHorizontal: 16,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: COLORS.ALTO_GRAY,
  },
  name: { ...textStyles.lead, color: COLORS.BLACK, textAlign: 'center' },
});
