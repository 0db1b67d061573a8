import { useFocusEffect } from '@react-navigation/native';
import type { StackScreenProps } from '@react-navigation/stack';
import { useCallback } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { BottomButton } from '@/core/components/buttons/BottomButton';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { pressOnSpace } from '@/core/components/inputs/browserKeys';
import { CollapsibleArea } from '@/core/components/layout/CollapsibleArea';
import { CheckIcon, CloseIcon } from '@/core/components/pictures/icons';
import { HeadingText } from '@/core/components/text/HeadingText';
import { ChangingText } from '@/core/components/text/SpokenText';
import { textStyles } from '@/core/components/text/textStyles';
import type { SyteFilter } from '@/domain/visualSearch';
import { mergedTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';
import { useAppDispatch, useAppSelector } from '@/store';
import {
  activeFiltersSelector,
  applyFilter,
  brandFiltersSelector,
  clearAllFilters,
  colorFiltersSelector,
  filteredResultsCountSelector,
  isSameFilter,
  priceFiltersSelector,
  resetFilters,
  sizeFiltersSelector,
  toggleFilter,
} from '@/store/visualSearch';
import { capitalizeWords } from '@/utilities/texts';

/** Filters the results of a visual search. The results change only when the customer applies the selection. */
export function FilterScreen({
  navigation,
}: StackScreenProps<RouteParams, 'SyteFilterScreen' | 'SyteFilterScreenNew'>) {
  const dispatch = useAppDispatch();
  const chosen = useAppSelector(activeFiltersSelector);
  const count = useAppSelector(filteredResultsCountSelector);
  const brands = useAppSelector(brandFiltersSelector);
  const sections = {
    size: useAppSelector(sizeFiltersSelector),
    price: useAppSelector(priceFiltersSelector),
    color: useAppSelector(colorFiltersSelector),
    ...(brands.length > 0 && { brand: brands }),
  };

  useFocusEffect(useCallback(() => void dispatch(resetFilters()), [dispatch]));

  const apply = () => {
    if (!navigation.isFocused()) return;
    dispatch(applyFilter());
    navigation.goBack();
  };

  return (
    <View style={styles.screen}>
      <View style={styles.head}>
        <View style={styles.row}>
          <HeadingText style={styles.title}>{mergedTranslator.t('syte.filters.filters')}</HeadingText>
          <ChangingText style={styles.count} role="status" testID="filtered-count">
            {`${count} ${mergedTranslator.t('syte.filters.items')}`}
          </ChangingText>
        </View>
        {chosen.length > 0 && (
          <>
            <Pressable role="button" onPress={() => dispatch(clearAllFilters())} style={dimWhilePressed(styles.clear)}>
              <Text style={styles.clearText}>{mergedTranslator.t('syte.filters.clearAll')}</Text>
            </Pressable>
            <View style={styles.chips}>
              {chosen.map((filter) => (
                <Chip key={`${filter.type} ${filter.name}`} filter={filter} />
              ))}
            </View>
          </>
        )}
      </View>
      <ScrollView contentContainerStyle={styles.sections}>
        {Object.entries(sections).map(([type, filters]) => (
          <CollapsibleArea
            key={type}
            title={mergedTranslator.t(`syte.filters.${type as keyof typeof sections}`)}
            testID={`filters-${type}`}
          >
            {filters.map((filter) => (
              <FilterOption key={filter.name} filter={filter} isChosen={chosen.some(isSameFilter(filter))} />
            ))}
          </CollapsibleArea>
        ))}
      </ScrollView>
      <View style={styles.foot}>
        <BottomButton
          buttonText={mergedTranslator.t('syte.filters.done')}
          onPressExtra={apply}
          testID="button-apply-filters"
        />
      </View>
    </View>
  );
}

const nameOf = ({ type, name }: SyteFilter) => (type === 'brand' ? capitalizeWords(name) : name);

interface FilterProps {
  filter: SyteFilter;
}

function FilterOption({ filter, isChosen }: FilterProps & { isChosen: boolean }) {
  const dispatch = useAppDispatch();
  const toggle = () => dispatch(toggleFilter(filter));
  return (
    <Pressable
      role="checkbox"
      aria-checked={isChosen}
      onPress={toggle}
      {...pressOnSpace(toggle)}
      style={dimWhilePressed(styles.option)}
    >
      {isChosen && <CheckIcon />}
      <Text style={[styles.optionText, isChosen && styles.chosen]}>{`${nameOf(filter)} (${filter.count})`}</Text>
    </Pressable>
  );
}

function Chip({ filter }: FilterProps) {
  const dispatch = useAppDispatch();
  return (
    <View style={styles.chip}>
      <Text style={styles.chipText}>{nameOf(filter)}</Text>
      <Pressable
        role="button"
        accessibilityLabel={mergedTranslator.t('syte.filters.remove', { name: filter.name })}
        onPress={() => dispatch(toggleFilter(filter))}
        hitSlop={8}
        style={dimWhilePressed()}
      >
        <CloseIcon width={24} height={24} />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: COLORS.WHITE },
  head: {
    gap: 8,
    paddingHorizontal: 20,
    paddingBottom: 12,
    borderBottomWidth: 1,
    borderBottomColor: COLORS.MERCURY_GRAY,
  },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', justifyContent: 'space-between', gap: 8 },
  title: { ...textStyles.section, color: COLORS.BLACK },
  count: { ...textStyles.small, color: COLORS.BLACK },
  clear: { alignSelf: 'flex-start', minHeight: 32, justifyContent: 'center' },
  clearText: { ...textStyles.label, color: COLORS.BOULDER, textDecorationLine: 'underline' },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    paddingLeft: 10,
    borderWidth: 1,
    borderColor: COLORS.MERCURY_GRAY,
    borderRadius: 16,
  },
  chipText: { ...textStyles.small, flexShrink: 1, paddingVertical: 6, color: COLORS.BLACK },
  sections: { paddingHorizontal: 20, paddingVertical: 12 },
  foot: { paddingTop: 12 },
  option: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 40 },
  optionText: { ...textStyles.body, flexShrink: 1, color: COLORS.BLACK },
  chosen: { ...textStyles.bodyStrong },
});
