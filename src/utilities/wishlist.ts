import { thresholdHeartCount } from '@/constants/styles';

/** 1K, 1.2K+, 10K+. Below a thousand the fallback: what was shown so far. */
export function getWishlistCountDisplayValue<Fallback>(count: number, fallback: Fallback): string | Fallback {
  const { ONE_THOUSANDS, TEN_K, TEN_K_PLUS, K, K_PLUS } = thresholdHeartCount;
  if (count < ONE_THOUSANDS) return fallback;
  if (count >= 10 * ONE_THOUSANDS) return count > 10 * ONE_THOUSANDS ? TEN_K_PLUS : TEN_K;
  return `${Math.floor(count / 100) / 10}${count % 100 ? K_PLUS : K}`;
}

interface StagedChange {
  stagingType: string;
  item: unknown;
}

/** A copy of the changes that wait to be saved, with what the action does to one of the wishlist's items. */
export const stageWishlistItem = (
  _state: unknown,
  items: readonly unknown[],
  staged: readonly StagedChange[],
  action: { type: string; wishlistItemIndex: number },
): StagedChange[] => [...staged, { stagingType: action.type, item: items[action.wishlistItemIndex] }];
