import type { StackScreenProps } from '@react-navigation/stack';
import { useRef, useState } from 'react';
import { Keyboard, Pressable, ScrollView, Text, View } from 'react-native';

import { SCREEN_NAME } from '@/analytics/screenViews';
import { isTovrin } from '@/config/brand';
import { ACCESSIBILITY_LABELS } from '@/constants/accessibilityLabels';
import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/constants/device';
import { LEGACY_COLORS } from '@/constants/legacyColors';
import { KEYS, NAV, STACKS } from '@/constants/navigation';
import { STYLES } from '@/constants/styles';
import { EllipsisButton } from '@/core/components/buttons/EllipsisButton';
import { useFormScrolling } from '@/core/components/inputs/useKeyboardInset';
import { BrandStyleSheet } from '@/core/components/layout/BrandStyleSheet';
import { useBottomInset } from '@/core/components/layout/screenEdges';
import { textStyles } from '@/core/components/text/textStyles';
import { useOneAtATime } from '@/core/shared/useOneAtATime';
import { useScreenViewAnalytics } from '@/core/shared/useScreenViewAnalytics';
import { mergedTranslator } from '@/localisation';
import { ignoreSecondTaps } from '@/platform/movement';
import { say } from '@/platform/screenReader';
import type { RouteParams } from '@/routing/routeParams';
import { useAppDispatch, useAppSelector } from '@/store';
import { loggedIn } from '@/store/authentication/loginStatus';
import { buyGiftCard, updateECard, updatePhysicalCard } from '@/store/giftCards';

import { AmountChoice } from './AmountChoice';
import { GiftCardTextFields, useGiftCardTexts } from './GiftCardTextFields';

const KINDS = { physical: 'physical', electronic: 'e' } as const;
type Kind = keyof typeof KINDS;

/** Sells gift cards: physical ones, sent by post, and electronic ones, sent by e-mail with a message. */
export function GiftcardScreen({ navigation }: StackScreenProps<RouteParams, 'Giftcard'>) {
  const dispatch = useAppDispatch();
  const [kind, setKind] = useState<Kind>('physical');
  const isElectronic = kind === 'electronic';
  const isSignedIn = useAppSelector(loggedIn);
  const isAdded = useAppSelector(({ giftCards }) => giftCards.giftCardAdded);
  const amount = useAppSelector(({ giftCards }) => (isElectronic ? giftCards.eCard : giftCards.physicalCard).amount);
  const form = useGiftCardTexts();
  const { isBusy, run } = useOneAtATime();
  const page = useRef<ScrollView>(null);
  const scrolling = useFormScrolling(page);
  // The tab bar floats over the end of the page. Android's navigation bar moves it up.
  const paddingBottom = DEVICE_HEIGHT * 0.12 + useBottomInset();
  useScreenViewAnalytics(isElectronic ? SCREEN_NAME.EGIFT_CARD : SCREEN_NAME.PHYSICAL_GIFT_CARD);

  const addToBag = async () => {
    if (isElectronic && !form.checkTexts()) return;
    Keyboard.dismiss();
    if (!isSignedIn) {
      return navigation.navigate(STACKS.LOGIN_STACK, { screen: KEYS.AUTH, params: { key: NAV.TABS.LANDING_SIGN_IN } });
    }
    await run(async () => {
      if (await dispatch(buyGiftCard(kind))) {
        // The form is now empty again. Don't show errors for the empty fields.
        if (isElectronic) form.untouch();
        say(mergedTranslator.t('PDP.addToBagTopNotificationAdded'));
      }
      // Ignore the second tap of a double tap. After a fast response, it would add another gift card.
      ignoreSecondTaps();
    });
  };

  return (
    <View style={styles.screen}>
      <View style={styles.tabs} role="tablist">
        {(['physical', 'electronic'] as const).map((each) => (
          <Pressable
            key={each}
            role="tab"
            aria-selected={each === kind}
            onPress={() => setKind(each)}
            style={[styles.tab, each === kind && styles.currentTab]}
            testID={`gift-card-tab-${each}`}
          >
            <Text style={[styles.tabName, each === kind && styles.currentTabName]}>
              {mergedTranslator.t(`giftCard.${KINDS[each]}.card`)}
            </Text>
          </Pressable>
        ))}
      </View>
      <ScrollView
        ref={page}
        {...scrolling}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.content, { paddingBottom }]}
      >
        {!isTovrin() && (
          <View style={styles.banner}>
            <Text style={styles.bannerTitle} role="heading">
              {mergedTranslator.t(isElectronic ? 'giftCard.e.card' : 'giftCard.card')}
            </Text>
            <Text style={styles.bannerLine}>{mergedTranslator.t(`giftCard.${KINDS[kind]}.banner`)}</Text>
          </View>
        )}
        <Text style={styles.description}>{mergedTranslator.t(`giftCard.${KINDS[kind]}.description`)}</Text>
        <AmountChoice
          amount={amount}
          onChoose={(value) => dispatch((isElectronic ? updateECard : updatePhysicalCard)({ amount: value }))}
        />
        {isElectronic && <GiftCardTextFields form={form} />}
        <EllipsisButton
          variant="brand"
          type={STYLES.TEXT_BTN}
          caption={mergedTranslator.t(isAdded ? 'giftCard.addToBagAdded' : 'giftCard.addToBagDefault').toUpperCase()}
          isFiltering={isBusy}
          onPress={() => void addToBag()}
          buttonStyles={styles.button}
          captionStyles={styles.caption}
          testID={ACCESSIBILITY_LABELS.ADD_GIFT_CARD_TO_BAG}
        />
      </ScrollView>
    </View>
  );
}

const styles = BrandStyleSheet.create({
  screen: { flex: 1, backgroundColor: COLORS.WHITE },
  tabs: { flexDirection: 'row', backgroundColor: COLORS.BLACK, tovrin: { backgroundColor: COLORS.CARARRA_GRAY } },
  tab: {
    flex: 1,
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 12,
    paddingVertical: 8,
    tovrin: { borderBottomWidth: 3, borderBottomColor: 'transparent' },
  },
  currentTab: {
    backgroundColor: LEGACY_COLORS.TUNDORA_GRAY,
    tovrin: { backgroundColor: undefined, borderBottomColor: COLORS.HOLLYWOOD_CERISE_PINK },
  },
  tabName: {
    ...textStyles.label,
    color: COLORS.WHITE,
    textAlign: 'center',
    tovrin: { color: COLORS.SCORPION_GRAY },
  },
  currentTabName: { tovrin: { color: COLORS.BLACK } },
  content: { paddingHorizontal: 25 },
  banner: {
    alignItems: 'center',
    gap: 8,
    marginHorizontal: -25,
    paddingHorizontal: 25,
    paddingVertical: 40,
    backgroundColor: LEGACY_COLORS.TUNDORA_GRAY,
  },
  bannerTitle: { ...textStyles.headline, color: COLORS.WHITE, textAlign: 'center' },
  bannerLine: { ...textStyles.lead, color: COLORS.WHITE, textAlign: 'center' },
  description: { ...textStyles.body, marginVertical: 24, color: COLORS.BLACK, textAlign: 'center' },
  button: { width: DEVICE_WIDTH - 60, marginTop: 28, tovrin: { borderRadius: 30 } },
  caption: { ...textStyles.body, tovrin: textStyles.bodyStrong },
});
