import { Parser } from 'htmlparser2';
import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { textStyles } from '@/core/components/text/textStyles';

interface Run {
  text: string;
  isStrong: boolean;
  isEmphasized: boolean;
}

interface Block {
  isListItem: boolean;
  runs: Run[];
}

const BLOCKS = new Set(['p', 'li', 'ul', 'ol', 'div', 'table', 'tr', 'h1', 'h2', 'h3', 'h4', 'h5', 'h6']);
const STRONG = new Set(['b', 'strong', 'h1', 'h2', 'h3', 'h4', 'h5', 'h6']);
const EMPHASIZED = new Set(['i', 'em']);
const UNSEEN = new Set(['script', 'style', 'title']);

/** Splits HTML into paragraphs and list items. Leaves out `script`, `style` and `title` elements. */
export function readHtml(html: string): Block[] {
  const blocks: Block[] = [];
  const open: string[] = [];
  const isIn = (tags: Set<string>) => open.some((tag) => tags.has(tag));
  const startBlock = () => blocks.push({ isListItem: open.includes('li'), runs: [] });

  const parser = new Parser({
    onopentagname(tag) {
      if (tag === 'br') blocks.at(-1)?.runs.push({ text: '\n', isStrong: false, isEmphasized: false });
      open.push(tag);
      if (BLOCKS.has(tag)) startBlock();
    },
    ontext(written) {
      if (isIn(UNSEEN)) return;
      if (!blocks.length) startBlock();
      const runs = blocks.at(-1)?.runs ?? [];
      const before = runs.at(-1)?.text ?? ' ';
      const text = written.replace(/[ \t\r\n]+/g, ' ');
      const added = /\s$/.test(before) ? text.trimStart() : text;
      if (added) runs.push({ text: added, isStrong: isIn(STRONG), isEmphasized: isIn(EMPHASIZED) });
    },
    onclosetag(tag) {
      open.pop();
      if (BLOCKS.has(tag)) startBlock();
    },
  });
  parser.end(html);
  return blocks.filter(({ runs }) => runs.some(({ text }) => text.trim()));
}

function faceOf({ isStrong, isEmphasized }: Run) {
  if (isEmphasized) return isStrong ? textStyles.italicStrong : textStyles.italic;
  return isStrong && styles.strong;
}

/** Shows HTML that the shop's editors wrote, in the app's own text styles. */
export const HtmlText = ({ html }: { html: string }) => (
  <View style={styles.text}>
    {readHtml(html).map(({ isListItem, runs }, index) => {
      const text = (
        <Text style={isListItem ? styles.item : styles.paragraph}>
          {runs.map((run, position) => (
            <Text key={position} style={faceOf(run)}>
              {run.text}
            </Text>
          ))}
        </Text>
      );
      if (!isListItem) return <View key={index}>{text}</View>;
      return (
        <View key={index} style={styles.row}>
          <Text aria-hidden style={styles.bullet}>
            •
          </Text>
          {text}
        </View>
      );
    })}
  </View>
);

const styles = StyleSheet.create({
  text: { gap: 6 },
  paragraph: { ...textStyles.leadStrong, marginBottom: 6, color: COLORS.BLACK },
  row: { flexDirection: 'row', gap: 8 },
  bullet: { ...textStyles.body, color: COLORS.BLACK },
  item: { ...textStyles.body, flex: 1, color: COLORS.BLACK },
  strong: { fontFamily: textStyles.bodyStrong.fontFamily },
});
