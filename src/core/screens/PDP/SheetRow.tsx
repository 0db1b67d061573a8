import { FlatList, type FlatListProps } from 'react-native';
import { ScrollView } from 'react-native-gesture-handler';

/** A horizontal list inside a sheet. On Android the sheet's gestures would block a normal list. */
export const SheetRow = <Item,>(props: FlatListProps<Item>) => (
  <FlatList
    horizontal
    scrollsToTop={false}
    showsHorizontalScrollIndicator={false}
    renderScrollComponent={(scroll) => <ScrollView {...scroll} />}
    {...props}
  />
);
