import { type ReactNode, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { BottomButton, type BottomButtonProps } from '@/core/components/buttons/BottomButton';
import { keepFieldFocused } from '@/core/components/inputs/browserKeys';
import { useKeyboardInset, useScrollToEditedField } from '@/core/components/inputs/useKeyboardInset';
import { HeadingText } from '@/core/components/text/HeadingText';
import { textStyles } from '@/core/components/text/textStyles';

interface FormPageProps extends Omit<BottomButtonProps, 'style' | 'textStyle'> {
  title: string;
  children: ReactNode;
  /** Shown below the fields. */
  footnote?: ReactNode;
}

/** A page with a single form. All other props are passed to the button at the bottom. */
export function FormPage({ title, children, footnote, ...button }: FormPageProps) {
  const fields = useRef<ScrollView>(null);
  const room = useKeyboardInset();
  const scrolling = useScrollToEditedField(fields);
  return (
    <View style={[styles.screen, { paddingBottom: room }]}>
      <ScrollView
        ref={fields}
        {...scrolling}
        contentContainerStyle={styles.content}
        keyboardShouldPersistTaps="handled"
        bounces={false}
      >
        <HeadingText style={styles.title}>{title}</HeadingText>
        <View {...keepFieldFocused}>{children}</View>
        {footnote}
      </ScrollView>
      <BottomButton {...button} style={styles.button} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: COLORS.WHITE },
  content: { paddingHorizontal: 16, paddingTop: 16, paddingBottom: 24 },
  title: { ...textStyles.headline, marginBottom: 20, color: COLORS.BLACK },
  button: { marginTop: 10 },
});
