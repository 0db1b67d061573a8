import { StyleSheet, Text } from 'react-native';

import { COLORS } from '@/constants/colors';
import { textStyles } from '@/core/components/text/textStyles';
import type { ProductListItem } from '@/domain/product';
import { mergedTranslator } from '@/localisation';

/** Shows the number of other colours in which a product is available: "+ 2 MORE COLORS". */
export function MultipleColorInfo({ colors = [] }: Pick<ProductListItem, 'colors'>) {
  const others = colors.length - 1;
  if (others < 1) return null;
  const text = others > 1 ? 'product.moreColorOptionsCaptionPLPPlurial' : 'product.moreColorOptionsCaptionPLP';
  return <Text style={styles.caption}>{`+ ${others} ${mergedTranslator.t(text)}`.toUpperCase()}</Text>;
}

const styles = StyleSheet.create({
  caption: { ...textStyles.tiny, marginTop: 2, color: COLORS.SCORPION_GRAY, textAlign: 'center' },
});
