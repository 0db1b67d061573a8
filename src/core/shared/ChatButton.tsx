import { type StyleProp, StyleSheet, Text, type ViewStyle } from 'react-native';
import { Pressable } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { FeatureFlags, isFeatureActive } from '@/config/featureFlags';
import { COLORS } from '@/constants/colors';
import { MODALS, STACKS } from '@/constants/navigation';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { textStyles } from '@/core/components/text/textStyles';
import { countryTranslator } from '@/localisation';
import { NavigationService } from '@/routing/NavigationService';
import { type RootState, useAppSelector } from '@/store';

/** The screen of the available chat, if there is one. The chat with an agent takes precedence over the chatbot. */
export function selectChatToRender({ featureFlags }: RootState) {
  if (isFeatureActive(featureFlags, FeatureFlags.ServiceCloudChat)) return MODALS.SERVICE_CLOUD_CHAT;
  return isFeatureActive(featureFlags, FeatureFlags.Chatbot) ? MODALS.CHATBOT_MODAL : undefined;
}

export const openChatScreen = (screen: NonNullable<ReturnType<typeof selectChatToRender>>): void =>
  NavigationService.navigate(STACKS.MODALS_STACK, { screen });

interface ChatButtonProps {
  /** Shows the label below the icon instead of beside it. */
  bottomLabel?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** Opens the customer service chat. Hidden while no chat is available. */
export function ChatButton({ bottomLabel = false, style, testID }: ChatButtonProps) {
  const chat = useAppSelector(selectChatToRender);
  if (!chat) return null;
  const label = countryTranslator.t('chatbot.button');
  return (
    <Pressable
      style={dimWhilePressed([styles.button, bottomLabel && styles.column, style])}
      onPress={() => openChatScreen(chat)}
      role="button"
      accessibilityLabel={label}
      testID={testID}
    >
      <Svg width={24} height={24} viewBox="0 0 24 24">
        <Path
          d="M4.5 5h15a1 1 0 0 1 1 1v10a1 1 0 0 1-1 1h-8.2L7 20.4V17H4.5a1 1 0 0 1-1-1V6a1 1 0 0 1 1-1ZM8 11h.01M12 11h.01M16 11h.01"
          stroke={COLORS.BLACK}
          strokeWidth={1.4}
          strokeLinecap="round"
          strokeLinejoin="round"
          fill="none"
        />
      </Svg>
      <Text style={styles.label}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 40 },
  column: { flexDirection: 'column', gap: 2 },
  label: { ...textStyles.smallStrong, color: COLORS.BLACK },
});
