import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { textStyles } from '@/core/components/text/textStyles';
import type { Review } from '@/domain/review';

import { getBuild, getSizeOrdered } from './reviewTexts';

/** Shows the reviewer's height and weight, and the size that they ordered. */
export function ReviewerBuild({ review }: { review: Review }) {
  const sizeOrdered = getSizeOrdered(review);
  return (
    <>
      <View style={styles.build}>
        {getBuild(review).map((line) => (
          <Text key={line} style={styles.text}>
            {line}
          </Text>
        ))}
      </View>
      {!!sizeOrdered && <Text style={styles.text}>{sizeOrdered}</Text>}
    </>
  );
}

const styles = StyleSheet.create({
  build: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 20 },
  text: { ...textStyles.small, color: COLORS.BLACK },
});
