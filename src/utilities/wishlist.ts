import { thresholdHeartCount } from '@/constants/styles';

/** Shortens a heart count to "1K", "1.2K+" or "10K+". Returns the fallback for counts below 1000. */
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

/** Returns a copy of the unsaved wishlist changes, with the action's change added. */
export const stageWishlistItem = (
  _state: unknown,
  items: readonly unknown[],
  staged: readonly StagedChange[],
  action: { type: string; wishlistItemIndex: number },
): StagedChange[] => [...staged, { stagingType: action.type, item: items[action.wishlistItemIndex] }];
