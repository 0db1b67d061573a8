import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { CaptionButton } from '@/core/components/buttons/CaptionButton';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';

const LONGEST = 500;

/** Collapses a long text, with a button to expand it. */
export function ReadMore({ text }: { text: string }) {
  const [isFolded, setFolded] = useState(true);
  if (text.length <= LONGEST) return <Text style={styles.text}>{text}</Text>;
  return (
    <View>
      {/* Don't cut a surrogate pair, such as an emoji, in half. */}
      <Text style={styles.text}>{isFolded ? text.slice(0, LONGEST).replace(/[\uD800-\uDBFF]$/, '') : text}</Text>
      {isFolded && (
        <LinearGradient pointerEvents="none" colors={['rgba(255, 255, 255, 0)', COLORS.WHITE]} style={styles.fade} />
      )}
      <CaptionButton
        isInSheet
        caption={mergedTranslator.t(isFolded ? 'PDP.reviews.readMore' : 'PDP.reviews.readLess')}
        onPress={() => setFolded(!isFolded)}
        captionStyles={styles.link}
        buttonContainerStyle={styles.button}
      />
    </View>
  );
}

const LINK_HEIGHT = 44;

const styles = StyleSheet.create({
  text: { ...textStyles.body, color: COLORS.BLACK },
  fade: { position: 'absolute', left: 0, right: 0, bottom: LINK_HEIGHT, height: '30%' },
  button: { alignSelf: 'flex-start', minHeight: LINK_HEIGHT },
  link: { ...textStyles.body, color: COLORS.BLACK, textDecorationLine: 'underline' },
});
