/*
 * Presents one reward in a modal, with texts that come from the reward where it has them and from
 * defaults where it doesn't. The parent owns the visibility: the modal, its close button and
 * `useCloseWhenLeft` all report back through the same `onRequestClose`. On each render, the kind
 * of the reward selects the defaults, and the presence of an `id` decides whether a code or the
 * fine print ends the page.
 */
import { ScrollView, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/constants/device';
import { CloseButton } from '@/core/components/buttons/CloseButton';
import { BrandStyleSheet } from '@/core/components/layout/BrandStyleSheet';
import { HeaderProfile } from '@/core/components/layout/HeaderProfile';
import { useCloseWhenLeft } from '@/core/components/overlays/useCloseWhenLeft';
import { textStyles } from '@/core/components/text/textStyles';
import type { EligibleReward } from '@/domain/loyalty';
import { mergedTranslator } from '@/localisation';
import { Modal } from '@/platform/Modal';
import { getRewardKind } from '@/utilities/loyalty';

import { LineIcon } from './LineIcon';
import { PromoCode } from './PromoCode';
import { getRewardIcon } from './rewardIcons';

interface RewardScreenGenericModalProps {
  reward: EligibleReward;
  /**
   * Controlled by the parent. The component keeps no state of its own, so the window stays open
   * until the parent answers `onRequestClose` by passing false.
   */
  visible: boolean;
  onRequestClose: () => void;
}

/** Returns default texts, which are used if the reward's optional fields, such as `modalTitle`, are missing. */
function getOwnTexts(reward: EligibleReward): { title?: string; text?: string; finePrint?: string } {
  const kind = getRewardKind(reward);
  if (kind === 'double') {
    return {
      title: mergedTranslator.t('profile.loyalty.rewardsDoublePoints.title'),
      // Use the reward's text, since the app doesn't know the days and the category of the promotion.
      text: reward.text,
      finePrint: mergedTranslator.t('profile.loyalty.rewardsDoublePoints.finePrint'),
    };
  }
  // A reward without a kind is a discount with its own code.
  if (!kind) return { title: reward.desc, text: reward.text };
  const texts = kind === 'shipping' ? 'rewardsFreeShipping' : 'rewardsRedeemPoints';
  // The keys are put together at run time, so a search for a full key such as
  // `profile.loyalty.rewardsFreeShipping.title` doesn't lead here. Each name in `texts` needs a
  // `title`, a `subtitle` and a `finePrint`.
  return {
    title: mergedTranslator.t(`profile.loyalty.${texts}.title`),
    text: mergedTranslator.t(`profile.loyalty.${texts}.subtitle`),
    finePrint: mergedTranslator.t(`profile.loyalty.${texts}.finePrint`),
  };
}

/** Shows the details of a reward in a full-screen window, with its code if it has one. */
export function RewardScreenGenericModal({ reward, visible, onRequestClose }: RewardScreenGenericModalProps) {
  // Runs on each render, also while the window is hidden, because a hook must not be called
  // conditionally.
  useCloseWhenLeft(visible, onRequestClose);
  // The fallbacks below use `||`, so an empty string counts as missing too. With `modalTitle` set
  // to 'Twice as much' and no `title`, the heading is 'Twice as much'; without both, it is
  // `own.title`.
  const own = getOwnTexts(reward);
  // The `id` is the code itself. A reward with the id 'MERCI15' shows that code and no fine print,
  // not even its own `finePrintLine1`. The second lines have no defaults and are left out when
  // empty.
  const { id, mainTextLine2, finePrintLine2 } = reward;
  return (
    <Modal visible={visible} onRequestClose={onRequestClose} animationType="slide" statusBarTranslucent>
      <View style={styles.screen} aria-modal>
        <HeaderProfile rightIcon={<CloseButton onPress={onRequestClose} />} style={styles.header} />
        <ScrollView contentContainerStyle={styles.content}>
          <LineIcon name={getRewardIcon(reward)} size={40} />
          <Text role="heading" style={styles.title}>
            {reward.title || reward.modalTitle || own.title}
          </Text>
          <Text style={styles.text}>{reward.mainTextLine1 || reward.modalSubtitle || own.text}</Text>
          {mainTextLine2 ? <Text style={styles.text}>{mainTextLine2}</Text> : null}
          {id ? (
            <PromoCode code={id} />
          ) : (
            <>
              <Text style={styles.finePrint}>{reward.finePrintLine1 || own.finePrint}</Text>
              {finePrintLine2 ? <Text style={styles.finePrint}>{finePrintLine2}</Text> : null}
            </>
          )}
        </ScrollView>
      </View>
    </Modal>
  );
}

/**
 * Without `as const`, `textAlign` would have the type string, which the style types don't accept.
 */
const ink = { color: COLORS.BRAND_PRIMARY_BLACK, textAlign: 'center' } as const;

/**
 * The nested `kestrine` and `tovrin` objects hold values for a single brand. In `content`,
 * `flexGrow` centres a short reward in the window and still lets a long one grow beyond it and
 * scroll.
 */
const styles = BrandStyleSheet.create({
  screen: { flex: 1, backgroundColor: COLORS.WHITE, kestrine: { backgroundColor: COLORS.BEIGE_CREAM_LIGHT } },
  header: { backgroundColor: COLORS.TRANSPARENT },
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 18,
    paddingHorizontal: DEVICE_WIDTH * 0.09,
    paddingTop: 16,
    paddingBottom: DEVICE_HEIGHT * 0.1,
  },
  title: { ...textStyles.headline, ...ink, tovrin: { textTransform: 'uppercase' } },
  text: { ...textStyles.lead, ...ink },
  finePrint: { ...textStyles.small, color: COLORS.DEVILS_GREY, textAlign: 'center' },
});
