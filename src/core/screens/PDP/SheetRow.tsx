import { FlatList, type FlatListProps } from 'react-native';
import { ScrollView } from 'react-native-gesture-handler';

/** A horizontal list inside a sheet, whose gestures would otherwise win on Android. */
export const SheetRow = <Item,>(props: FlatListProps<Item>) => (
  <FlatList
    horizontal
    showsHorizontalScrollIndicator={false}
    renderScrollComponent={(scroll) => <ScrollView {...scroll} />}
    {...props}
  />
);
