import { type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { textStyles } from '@/core/components/text/textStyles';

import type { SizeChartSection } from './sizeTables';

interface SizeTableViewProps {
  table: SizeChartSection;
  /** Shown to the left of the title. */
  before?: ReactNode;
  after?: ReactNode;
}

/** One table of a size chart, with notes on how to measure. */
export function SizeTableView({ table, before, after }: SizeTableViewProps) {
  const { title, additionalColumns, columns, items, notes, subNotes } = table;
  return (
    <View style={styles.table}>
      <View style={styles.heading}>
        {before}
        <Text role="heading" style={styles.title}>
          {title}
        </Text>
        {after}
      </View>
      {additionalColumns && (
        <View style={styles.row}>
          {additionalColumns.map(([label, width]) => (
            <Text key={label} style={[styles.column, { flex: width }]}>
              {label}
            </Text>
          ))}
        </View>
      )}
      {columns && <Row cells={columns} isHead />}
      {items.map((cells, index) => (
        <Row key={index} cells={cells} isShaded={index % 2 === 0} />
      ))}
      {notes?.map(({ measure, text }) => (
        <Text key={text} style={styles.note}>
          * {!!measure && <Text style={styles.measure}>{measure} </Text>}
          {text}
        </Text>
      ))}
      {!!subNotes && <Text style={styles.finePrint}>{subNotes}</Text>}
    </View>
  );
}

const Row = ({ cells, isHead, isShaded }: { cells: readonly string[]; isHead?: boolean; isShaded?: boolean }) => (
  <View style={[styles.row, isShaded && styles.shaded]}>
    {cells.map((cell, index) => (
      <Text key={index} style={isHead ? styles.column : [styles.cell, index === 0 && styles.size]}>
        {cell}
      </Text>
    ))}
  </View>
);

const styles = StyleSheet.create({
  table: { paddingHorizontal: 8, paddingBottom: 28 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 8, marginBottom: 12 },
  title: { ...textStyles.heading, flex: 1, color: COLORS.BLACK, textAlign: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', paddingVertical: 7 },
  shaded: { backgroundColor: COLORS.ALABASTER },
  column: { ...textStyles.smallStrong, flex: 1, paddingHorizontal: 2, color: COLORS.BLACK, textAlign: 'center' },
  cell: { ...textStyles.small, flex: 1, paddingHorizontal: 2, color: COLORS.BLACK, textAlign: 'center' },
  size: textStyles.smallStrong,
  note: { ...textStyles.small, marginTop: 10, marginHorizontal: 8, color: COLORS.BLACK },
  measure: textStyles.smallStrong,
  finePrint: { ...textStyles.tiny, marginTop: 10, marginHorizontal: 8, color: COLORS.DEVILS_GREY },
});
