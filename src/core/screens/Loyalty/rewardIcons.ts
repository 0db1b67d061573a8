/*
 * Chooses the icon of a reward by its kind or, without a kind, by its discount type.
 */
import { DiscountType, type EligibleReward } from '@/domain/loyalty';
import { getRewardKind, type RewardKind } from '@/utilities/loyalty';

import type { LineIconName } from './LineIcon';

/**
 * A new `RewardKind` doesn't compile until it has an icon here.
 */
const ICONS: Record<RewardKind, LineIconName> = {
  birthday: 'gift',
  shipping: 'truck',
  redeem: 'plusDisc',
  double: 'twoCoins',
};

export function getRewardIcon(reward: EligibleReward): LineIconName {
  const kind = getRewardKind(reward);
  if (kind) return ICONS[kind];
  return reward.discountType === DiscountType.PERCENTAGE ? 'plusDisc' : 'percentDisc';
}
