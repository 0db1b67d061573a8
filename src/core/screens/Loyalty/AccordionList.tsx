import { type ReactNode, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { isTovrin } from '@/config/brand';
import { COLORS } from '@/constants/colors';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { BrandStyleSheet } from '@/core/components/layout/BrandStyleSheet';
import { textStyles } from '@/core/components/text/textStyles';
import { ignoreSecondTaps } from '@/platform/movement';

import { LineIcon } from './LineIcon';

interface AccordionListProps {
  sections: readonly { title: string; content: ReactNode }[];
  /** Styles the sections as questions, all closed at first. By default, the first section is open. */
  areQuestions?: boolean;
}

/** Collapsible sections, of which at most one is open. */
export function AccordionList({ sections, areQuestions = false }: AccordionListProps) {
  const [open, setOpen] = useState(areQuestions ? -1 : 0);
  return sections.map(({ title, content }, index) => {
    const isOpen = index === open;
    return (
      <View key={title} style={areQuestions && [styles.question, index === 0 && styles.firstQuestion]}>
        <Pressable
          role="button"
          aria-expanded={isOpen}
          onPress={() => {
            ignoreSecondTaps();
            setOpen(isOpen ? -1 : index);
          }}
          style={dimWhilePressed(styles.header)}
        >
          <Text style={[styles.title, areQuestions && styles.questionTitle]}>{title}</Text>
          <LineIcon
            name={isOpen ? 'minus' : 'plus'}
            size={16}
            color={areQuestions ? questionColor : COLORS.BRAND_PRIMARY_BLACK}
          />
        </Pressable>
        {isOpen && content}
      </View>
    );
  });
}

/** Text and line colour that is readable on the coloured background of the questions. */
export const questionColor = isTovrin() ? COLORS.WHITE : COLORS.RAISIN_BLACK;

const line = { borderColor: questionColor, borderBottomWidth: StyleSheet.hairlineWidth } as const;

const styles = BrandStyleSheet.create({
  question: line,
  firstQuestion: { borderTopWidth: StyleSheet.hairlineWidth },
  header: { flexDirection: 'row', alignItems: 'center', gap: 16, minHeight: 56, paddingVertical: 12 },
  title: {
    ...textStyles.heading,
    flex: 1,
    color: COLORS.BRAND_PRIMARY_BLACK,
    tovrin: { textTransform: 'uppercase' },
  },
  questionTitle: { ...textStyles.leadStrong, color: questionColor, tovrin: { textTransform: 'none' } },
});
