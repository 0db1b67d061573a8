import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';

import { FittingText } from '@/core/components/text/FittingText';

interface PromotionProps {
  id?: string;
  promotion?: string;
  styles: {
    promotionContainer?: StyleProp<ViewStyle>;
    promotionBar?: StyleProp<ViewStyle>;
    promotionText?: StyleProp<TextStyle>;
  };
}

/** The promotion text of a product, fitted to one line. */
export function Promotion({ id, promotion, styles }: PromotionProps) {
  if (!promotion) return null;
  return (
    <View id={id} style={styles.promotionContainer}>
      <View style={styles.promotionBar}>
        <FittingText style={styles.promotionText}>{promotion}</FittingText>
      </View>
    </View>
  );
}
