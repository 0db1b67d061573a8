import type { ParamListBase } from '@react-navigation/native';
import type { StackScreenProps } from '@react-navigation/stack';

import type { Tab } from '@/constants/navigation';
import { KEYS } from '@/constants/navigation';
import { CloseButton } from '@/core/components/buttons/CloseButton';
import { OptionRow } from '@/core/components/inputs/OptionRow';
import { BackButton } from '@/core/shared/header/BackButton';
import { useAppSelector } from '@/store';

import { useCategoryFilters } from './CategoryFilterProvider';
import { FilterLayout } from './FilterLayout';

interface FilterDetailsParams {
  tab?: Tab;
  label?: string;
  filterKey?: string;
  isComingFromSearchHeader?: boolean;
  isComingFromLoyaltyScreen?: boolean;
}

/** The values of one attribute. */
export function CategoryFilterDetails({ navigation, route }: StackScreenProps<ParamListBase>) {
  const params: FilterDetailsParams = route.params ?? {};
  const { tab, label = '', filterKey = '', isComingFromSearchHeader, isComingFromLoyaltyScreen } = params;
  const options = useAppSelector(({ PLP }) => PLP.filters[filterKey]?.values);
  const { chosen, applyFilterOption } = useCategoryFilters();

  const returnToList = () =>
    navigation.navigate(KEYS.CATEGORY, {
      isComingFromSearch: isComingFromSearchHeader,
      isComingFromLoyaltyScreen,
      tab,
    });

  return (
    <FilterLayout
      title={label}
      left={<BackButton navigation={navigation} />}
      right={<CloseButton onPress={returnToList} />}
      onApplied={returnToList}
    >
      {options?.map((option) => (
        <OptionRow
          key={option.value}
          item={option}
          choice="several"
          selected={!!chosen[filterKey]?.includes(option.value)}
          handlePress={() => applyFilterOption(option.value, filterKey)}
          testID={`filter-option-${option.value}`}
        />
      ))}
    </FilterLayout>
  );
}
