import type { StackNavigationProp } from '@react-navigation/stack';
import { useState } from 'react';
import { Pressable, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/constants/device';
import { KEYS } from '@/constants/navigation';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { BrandStyleSheet } from '@/core/components/layout/BrandStyleSheet';
import { textStyles } from '@/core/components/text/textStyles';
import type { EligibleReward } from '@/domain/loyalty';
import { mergedTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';
import { useAppSelector } from '@/store';
import { getRewardKind, type RewardKind } from '@/utilities/loyalty';

import { LineIcon } from './LineIcon';
import { PaperBackground } from './PaperBackground';
import { getRewardIcon } from './rewardIcons';
import { RewardScreenGenericModal } from './RewardScreenGenericModal';

interface EligibleRewardsSectionProps {
  navigation: StackNavigationProp<RouteParams>;
}

/** The member's rewards, in two columns. */
export function EligibleRewardsSection({ navigation }: EligibleRewardsSectionProps) {
  const eligible = useAppSelector(({ loyaltyCore }) => loyaltyCore.eligibleRewards);
  const rewards = eligible.filter(({ text }) => text);
  const [opened, setOpened] = useState<EligibleReward>();
  const [isOpen, setOpen] = useState(false);

  const open = (reward: EligibleReward) => {
    if (getRewardKind(reward) === 'birthday') {
      navigation.navigate(KEYS.REDEEM_YOUR_BIRTHDAY_GIFT, { barcodeId: reward.id ?? '' });
      return;
    }
    setOpened(reward);
    setOpen(true);
  };

  return (
    <PaperBackground style={styles.section}>
      <Text role="heading" style={styles.title}>
        {mergedTranslator.t('profile.loyalty.enjoyYourRewardsTitle').replace(/\s*\n\s*/, '\n')}
      </Text>
      <View style={styles.grid}>
        {rewards.map((reward, index) => (
          <RewardTile key={reward.id ?? index} reward={reward} onPress={() => open(reward)} />
        ))}
      </View>
      {/* The window stays mounted after closing, so that its texts remain visible while it slides away. */}
      {opened && <RewardScreenGenericModal reward={opened} visible={isOpen} onRequestClose={() => setOpen(false)} />}
    </PaperBackground>
  );
}

const TITLES = {
  birthday: 'birthdayGift',
  shipping: 'freeShipping',
  redeem: 'redeedYourPoints',
  double: 'doublePoints',
} as const satisfies Record<RewardKind, string>;

function RewardTile({ reward, onPress }: { reward: EligibleReward; onPress: () => void }) {
  const kind = getRewardKind(reward);
  // A reward that has neither a kind nor an id has no details to show.
  const canOpen = !!kind || !!reward.id;
  return (
    <Pressable
      role={canOpen ? 'button' : undefined}
      disabled={!canOpen}
      onPress={onPress}
      style={dimWhilePressed(styles.tile)}
      testID={`reward-${kind ?? reward.id ?? ''}`}
    >
      {canOpen && <LineIcon name={getRewardIcon(reward)} size={27} />}
      {canOpen && (
        <Text style={styles.tileTitle}>
          {kind ? mergedTranslator.t(`profile.loyalty.${TITLES[kind]}`) : reward.desc}
        </Text>
      )}
      <Text style={styles.tileText}>{reward.text}</Text>
    </Pressable>
  );
}

const ink = { color: COLORS.BRAND_PRIMARY_BLACK, textAlign: 'center' } as const;

const styles = BrandStyleSheet.create({
  section: {
    alignSelf: 'stretch',
    paddingHorizontal: DEVICE_WIDTH * 0.05,
    paddingVertical: DEVICE_HEIGHT * 0.04,
    kestrine: { backgroundColor: COLORS.LIGHT_PASTEL },
  },
  title: { ...textStyles.headline, ...ink, tovrin: { textTransform: 'uppercase' } },
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
  tile: { width: '50%', alignItems: 'center', gap: 6, paddingHorizontal: 8, paddingVertical: 20 },
  tileTitle: {
    ...textStyles.bodyStrong,
    ...ink,
    textDecorationLine: 'underline',
    tovrin: { textTransform: 'uppercase' },
  },
  tileText: { ...textStyles.small, ...ink },
});
