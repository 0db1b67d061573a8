import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH, isiOS } from '@/constants/device';
import { BottomButton } from '@/core/components/buttons/BottomButton';
import { LayoutScreen } from '@/core/components/layout/LayoutScreen';
import { HeadingText } from '@/core/components/text/HeadingText';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';
import { useAppSelector } from '@/store';

import { useCategoryFilters } from './CategoryFilterProvider';

interface FilterLayoutProps {
  title: string;
  left: ReactNode;
  right: ReactNode;
  children: ReactNode;
  /** Called after the selection was applied to the list. */
  onApplied: () => void;
}

/** Returns the caption for the number of products that match the selection. */
export function getFilterButtonText(count = 0): string {
  if (!(count > 0)) return mergedTranslator.t('PLP.filter.inactiveButton');
  return `${mergedTranslator.t('PLP.filter.view')}${count}${mergedTranslator.t('PLP.filter.items')}`;
}

/** Layout of both filter screens: header, and the apply button with the hit count. */
export function FilterLayout({ title, left, right, children, onApplied }: FilterLayoutProps) {
  const totalFiltered = useAppSelector(({ PLP }) => PLP.totalFiltered);
  const { isLoading, applyAllFilters } = useCategoryFilters();
  return (
    <LayoutScreen style={styles.screen}>
      <FilterHeader title={title} leftIcon={left} rightIcon={right} />
      <LayoutScreen.Body>
        <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
          {children}
        </ScrollView>
      </LayoutScreen.Body>
      <LayoutScreen.Footer style={styles.footer}>
        <BottomButton
          buttonText={getFilterButtonText(totalFiltered)}
          isLoading={isLoading}
          disabled={isLoading}
          onPressExtra={() => {
            applyAllFilters();
            onApplied();
          }}
          testID="button-apply-filters"
        />
      </LayoutScreen.Footer>
    </LayoutScreen>
  );
}

interface FilterHeaderProps {
  leftIcon: ReactNode;
  title: string;
  rightIcon: ReactNode;
}

export const FilterHeader = ({ leftIcon, title, rightIcon }: FilterHeaderProps) => (
  <SafeAreaView edges={['left', 'right', 'top']} style={styles.header}>
    <View style={styles.row}>
      {leftIcon}
      <HeadingText style={styles.title} numberOfLines={1}>
        {title}
      </HeadingText>
      {rightIcon}
    </View>
  </SafeAreaView>
);

const styles = StyleSheet.create({
  screen: { marginTop: 0 },
  content: { paddingBottom: 24 },
  footer: { paddingTop: 12 },
  header: { width: DEVICE_WIDTH },
  row: {
    height: DEVICE_HEIGHT * (isiOS() && DEVICE_HEIGHT < 812 ? 0.09 : 0.07),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 12,
  },
  title: { ...textStyles.label, flex: 1, color: COLORS.BLACK, textAlign: 'center' },
});
