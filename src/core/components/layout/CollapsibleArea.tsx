import { type ReactNode, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { COLORS } from '@/constants/colors';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { textStyles } from '@/core/components/text/textStyles';
import { ignoreSecondTaps } from '@/platform/movement';

interface CollapsibleAreaProps {
  title: string;
  isOpenAtFirst?: boolean;
  children: ReactNode;
  testID?: string;
}

/** A section of a page that expands below its title. */
export function CollapsibleArea({ title, isOpenAtFirst = false, children, testID }: CollapsibleAreaProps) {
  const [isOpen, setOpen] = useState(isOpenAtFirst);
  return (
    <View>
      <Pressable
        role="button"
        aria-expanded={isOpen}
        onPress={() => {
          ignoreSecondTaps();
          setOpen(!isOpen);
        }}
        style={dimWhilePressed(styles.header)}
        testID={testID}
      >
        <Svg width={20} height={20} viewBox="0 0 20 20" stroke={COLORS.BLACK} strokeWidth={1.3} strokeLinecap="round">
          <Path d={isOpen ? 'M4 10h12' : 'M4 10h12M10 4v12'} />
        </Svg>
        <Text style={styles.title}>{title}</Text>
      </Pressable>
      {/* The content stays mounted while collapsed, so that typed text and messages are kept. */}
      <View style={[styles.body, !isOpen && styles.folded]}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44 },
  title: { ...textStyles.lead, flex: 1, color: COLORS.BLACK },
  body: { paddingLeft: 28, gap: 8 },
  folded: { display: 'none' },
});
