import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { AlertIcon } from '@/core/components/feedback/AlertIcon';
import { textStyles } from '@/core/components/text/textStyles';

/** Explains to a guest why signing in is required. */
export function NotificationCard({ text }: { text: string }) {
  return (
    <View style={styles.card} role="status">
      <AlertIcon fill={COLORS.BLACK} width={27} height={34} />
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    width: '100%',
    minHeight: 60,
    marginBottom: 20,
    padding: 10,
    backgroundColor: COLORS.GREY_LOGIN_CARD,
  },
  text: { ...textStyles.body, flex: 1, color: COLORS.BLACK },
});
