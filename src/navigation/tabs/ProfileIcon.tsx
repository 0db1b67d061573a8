import { useContext } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { FeatureFlags, isFeatureActive } from '@/config/featureFlags';
import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/constants/device';
import { RewardsIconSvg } from '@/core/components/pictures/icons';
import { textStyles } from '@/core/components/text/textStyles';
import { NotificationCountContext } from '@/core/shared/BadgeNotificationHandler';
import { useAppSelector } from '@/store';

import { BadgeIcon } from './BadgeIcon';
import { PersonIcon } from './icons';

/** Returns an empty text unless both names are known. The profile service sends a space for a missing name. */
function initialsOf(firstName?: string, lastName?: string): string {
  const names = [firstName, lastName];
  if (names.some((name) => !name || name === ' ')) return '';
  return names
    .map((name) => [...(name ?? '')][0])
    .join('')
    .toUpperCase();
}

export function ProfileIcon({ focused }: { focused: boolean }) {
  const personalInfo = useAppSelector((state) => state.userProfile.personalInfo);
  // Show the number of new rewards here only if the rewards have no tab of their own.
  const hasRewardsTab = useAppSelector((state) => isFeatureActive(state.featureFlags, FeatureFlags.LoyaltyVersion2));
  const { amountOfNotifications } = useContext(NotificationCountContext);
  const initials = initialsOf(personalInfo?.firstName, personalInfo?.lastName);

  return (
    <View style={styles.box}>
      {initials ? (
        <Text style={[styles.initials, focused && styles.focused]}>{initials}</Text>
      ) : (
        <PersonIcon focused={focused} />
      )}
      <BadgeIcon shouldAppear={!hasRewardsTab && amountOfNotifications > 0} count={amountOfNotifications} />
    </View>
  );
}

export const RewardsIcon = ({ focused }: { focused: boolean }) => (
  <View style={styles.box}>
    <RewardsIconSvg
      starStrokeWidth={0.97}
      humanStrokeWidth={0.65}
      color={focused ? COLORS.WHITE : COLORS.BRAND_PRIMARY_BLACK}
    />
  </View>
);

const styles = StyleSheet.create({
  box: {
    width: DEVICE_WIDTH * 0.12,
    height: DEVICE_HEIGHT * 0.054,
    alignItems: 'center',
    justifyContent: 'center',
  },
  initials: { ...textStyles.label, top: 2, textAlign: 'center', color: COLORS.BLACK_KST },
  focused: { color: COLORS.WHITE },
});
