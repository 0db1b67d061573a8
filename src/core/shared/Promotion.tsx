import { type StyleProp, Text, type TextStyle, View, type ViewStyle } from 'react-native';

interface PromotionProps {
  promotion?: string;
  styles: {
    promotionContainer?: StyleProp<ViewStyle>;
    promotionBar?: StyleProp<ViewStyle>;
    promotionText?: StyleProp<TextStyle>;
  };
}

/** The promotion of a product on one line. */
export function Promotion({ promotion, styles }: PromotionProps) {
  if (!promotion) return null;
  return (
    <View style={styles.promotionContainer}>
      <View style={styles.promotionBar}>
        <Text numberOfLines={1} style={styles.promotionText}>
          {promotion}
        </Text>
      </View>
    </View>
  );
}
