import type { StackScreenProps } from '@react-navigation/stack';
import { Pressable, StyleSheet, Text } from 'react-native';

import { SCREEN_NAME } from '@/analytics/screenViews';
import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH } from '@/constants/device';
import { KEYS, MODALS } from '@/constants/navigation';
import { CloseButton } from '@/core/components/buttons/CloseButton';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { pressOnReturn } from '@/core/components/inputs/browserKeys';
import { OptionRow } from '@/core/components/inputs/OptionRow';
import { ChevronRightIcon } from '@/core/components/pictures/icons';
import { textStyles } from '@/core/components/text/textStyles';
import { BackButton } from '@/core/shared/header/BackButton';
import { useCloseKey } from '@/core/shared/useCloseKey';
import { useScreenViewAnalytics } from '@/core/shared/useScreenViewAnalytics';
import { mergedTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';
import { useAppSelector } from '@/store';

import { useCategoryFilters } from './CategoryFilterProvider';
import { FilterLayout } from './FilterLayout';

/** Lists the attributes by which a product list can be filtered. */
export function PLPFilterScreen({ navigation, route }: StackScreenProps<RouteParams, 'PLPFilterScreen'>) {
  const offered = useAppSelector(({ PLP }) => PLP.temporalFilters);
  const { chosen, clearFilter } = useCategoryFilters();
  useScreenViewAnalytics(SCREEN_NAME.PLP_FILTER);

  const leave = () => {
    if (navigation.isFocused()) navigation.goBack();
  };
  useCloseKey(navigation);
  const openSizeChart = () => navigation.navigate(KEYS.SIZE_CHART);

  return (
    <FilterLayout
      title={mergedTranslator.t('PLP.filter.header')}
      left={<BackButton navigation={navigation} onPress={leave} />}
      right={<CloseButton onPress={leave} />}
      onApplied={leave}
    >
      {Object.entries(offered).map(([filterKey, { label, values }]) => (
        <OptionRow
          key={filterKey}
          item={{ label }}
          selected={filterKey in chosen}
          accessibilityLabel={[
            label,
            ...values.filter(({ value }) => chosen[filterKey]?.includes(value)).map((one) => one.label),
          ].join(', ')}
          handlePress={() =>
            navigation.navigate(MODALS.CATEGORY_FILTER_DETAILS_MODAL, { ...route.params, label, filterKey })
          }
          testID={`filter-${filterKey}`}
        />
      ))}
      {Object.keys(chosen).length > 0 && (
        <ClearFilterButton text={mergedTranslator.t('PLP.filter.clearFilter')} onPress={clearFilter} />
      )}
      <Pressable
        role="link"
        onPress={openSizeChart}
        {...pressOnReturn(openSizeChart)}
        style={dimWhilePressed(styles.sizeChart)}
      >
        <Text style={styles.sizeChartText}>{mergedTranslator.t('PLP.filter.viewSizeGuide')}</Text>
        <ChevronRightIcon width={7} height={13} />
      </Pressable>
    </FilterLayout>
  );
}

const ClearFilterButton = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Pressable role="button" onPress={onPress} style={dimWhilePressed(styles.clear)} testID="button-clear-filters">
    <Text style={styles.clearText}>{text}</Text>
  </Pressable>
);

const styles = StyleSheet.create({
  clear: {
    alignSelf: 'center',
    width: DEVICE_WIDTH * 0.9,
    height: 35,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: 24,
    borderWidth: 1,
    borderColor: COLORS.BLACK,
  },
  clearText: { ...textStyles.badge, color: COLORS.BLACK },
  sizeChart: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginTop: 24,
    marginHorizontal: DEVICE_WIDTH * 0.064,
    paddingVertical: 8,
  },
  sizeChartText: { ...textStyles.label, color: COLORS.BLACK },
});
