import type { ReactNode } from 'react';
import { ScrollView, type StyleProp, Text, type TextStyle, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/constants/device';
import { BrandStyleSheet } from '@/core/components/layout/BrandStyleSheet';
import { HeadingText } from '@/core/components/text/HeadingText';
import { SpokenText } from '@/core/components/text/SpokenText';
import { textStyles } from '@/core/components/text/textStyles';

import { LineIcon, type LineIconName } from './LineIcon';

interface GenericModalScreenProps {
  icon?: LineIconName;
  title?: string;
  text?: string;
  finePrint?: ReactNode;
  children?: ReactNode;
  titleStyle?: StyleProp<TextStyle>;
  mainTextStyle?: StyleProp<TextStyle>;
  finePrintStyle?: StyleProp<TextStyle>;
}

/** A page of the rewards tab that explains one topic. The content is placed slightly above the middle of the window. */
export const GenericModalScreen = ({
  icon,
  title,
  text,
  finePrint,
  children,
  titleStyle,
  mainTextStyle,
  finePrintStyle,
}: GenericModalScreenProps) => (
  <ScrollView
    contentContainerStyle={styles.page}
    showsVerticalScrollIndicator={false}
    keyboardShouldPersistTaps="handled"
    automaticallyAdjustKeyboardInsets
  >
    <View style={styles.head}>
      {icon && <LineIcon name={icon} />}
      {title ? <HeadingText style={[styles.title, titleStyle]}>{title}</HeadingText> : null}
    </View>
    {text ? <Text style={[styles.text, mainTextStyle]}>{text}</Text> : null}
    {children}
    {finePrint ? <Text style={[styles.finePrint, finePrintStyle]}>{finePrint}</Text> : null}
  </ScrollView>
);

/** A page of the rewards tab that confirms a subscription. */
export const ConfirmationModal = ({ icon, message }: { icon: LineIconName; message: string }) => (
  <ScrollView contentContainerStyle={styles.page} showsVerticalScrollIndicator={false}>
    <View style={styles.head}>
      <LineIcon name={icon} />
      <SpokenText role="status" style={styles.message}>
        {message}
      </SpokenText>
    </View>
  </ScrollView>
);

const ink = { color: COLORS.BRAND_PRIMARY_BLACK, textAlign: 'center' } as const;

const styles = BrandStyleSheet.create({
  page: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: DEVICE_HEIGHT * 0.027,
    paddingHorizontal: DEVICE_WIDTH * 0.09,
    paddingTop: 16,
    paddingBottom: DEVICE_HEIGHT * 0.14,
  },
  head: { alignItems: 'center', gap: DEVICE_HEIGHT * 0.016 },
  title: { ...textStyles.headline, ...ink, tovrin: { textTransform: 'uppercase' } },
  message: { ...textStyles.headline, ...ink },
  text: { ...textStyles.lead, ...ink },
  finePrint: { ...textStyles.small, color: COLORS.DEVILS_GREY, textAlign: 'center' },
});
