import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { HtmlText } from '@/core/components/text/HtmlText';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';

import { SheetContent } from './SheetContent';

interface ProductDetailsProps {
  id: string;
  images?: readonly string[];
  /** The description as HTML. */
  description?: string;
}

/** Shows the product's description in the page's overlay sheet. */
export const ProductDetails = ({ id, images, description }: ProductDetailsProps) =>
  description ? (
    <SheetContent images={images}>
      <View style={styles.text}>
        <HtmlText html={description} />
        <Text style={styles.style}>{mergedTranslator.t('PDP.style', { id })}</Text>
      </View>
    </SheetContent>
  ) : null;

const styles = StyleSheet.create({
  text: { gap: 20, paddingHorizontal: 30 },
  style: { ...textStyles.small, color: COLORS.DEVILS_GREY },
});
