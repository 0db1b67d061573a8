import { type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native';

import type { Cta } from '@/services/content/translators';

import { horizontalTextAlignment } from './panelTextStyles';

/** The lines of a panel, from top to bottom. */
const LINES = ['preTitle', 'title', 'description', 'ctaLinkText'] as const;
export type PanelLineStyles = Record<(typeof LINES)[number], StyleProp<TextStyle>>;

interface PanelTextsProps {
  texts: Pick<Cta, (typeof LINES)[number]>;
  styles: PanelLineStyles;
  color: TextStyle;
  alignment?: string | null;
  isUnderlined?: boolean | null;
}

export function PanelTexts({ texts, styles, color, alignment, isUnderlined }: PanelTextsProps) {
  return LINES.map((line) =>
    texts[line] ? (
      <Text
        key={line}
        style={[
          styles[line],
          line === 'ctaLinkText' && isUnderlined && ownStyles.underlined,
          horizontalTextAlignment(alignment),
          color,
        ]}
      >
        {texts[line]}
      </Text>
    ) : null,
  );
}

const ownStyles = StyleSheet.create({ underlined: { textDecorationLine: 'underline' } });
