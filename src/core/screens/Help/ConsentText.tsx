import { StyleSheet, Text } from 'react-native';

import { COLORS } from '@/constants/colors';
import { LinkText } from '@/core/components/text/LinkText';
import { textStyles } from '@/core/components/text/textStyles';
import { CountryTrans } from '@/localisation';

interface ConsentTextProps {
  /** Contains `<0/>` at the position of the link. */
  text: string;
  link: string;
  url: string;
}

/** A note below a form about how the customer's data is used, with a link to the policy. */
export const ConsentText = ({ text, link, url }: ConsentTextProps) => (
  <Text style={styles.text}>
    <CountryTrans text={text} components={[<LinkText key="policy" text={link} url={url} style={styles.link} />]} />
  </Text>
);

const styles = StyleSheet.create({
  text: { ...textStyles.small, marginTop: 4, marginBottom: 16, color: COLORS.BOULDER },
  link: { color: COLORS.BOULDER },
});
