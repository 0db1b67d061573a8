import type { StackScreenProps } from '@react-navigation/stack';

import { KEYS } from '@/constants/navigation';
import { CloseButton } from '@/core/components/buttons/CloseButton';
import { OptionRow } from '@/core/components/inputs/OptionRow';
import { BackButton } from '@/core/shared/header/BackButton';
import { useCloseKey } from '@/core/shared/useCloseKey';
import type { RouteParams } from '@/routing/routeParams';
import { useAppSelector } from '@/store';

import { useCategoryFilters } from './CategoryFilterProvider';
import { FilterLayout } from './FilterLayout';

/** Lists the values of one attribute. */
export function CategoryFilterDetails({ navigation, route }: StackScreenProps<RouteParams, 'CategoryFilterDetails'>) {
  const { tab, cameFrom, label, filterKey } = route.params;
  const options = useAppSelector(({ PLP }) => PLP.filters[filterKey]?.values);
  const { chosen, applyFilterOption } = useCategoryFilters();
  useCloseKey(navigation);

  const returnToList = () => navigation.navigate(KEYS.CATEGORY, { tab, cameFrom });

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
