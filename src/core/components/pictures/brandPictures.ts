import thankYouKestrineEnglish from '@/assets/kestrine/tabs/emptyScreenIcons/new-thankyou-en.png';
import thankYouKestrineFrench from '@/assets/kestrine/tabs/emptyScreenIcons/new-thankyou-fr.png';
import waitingKestrine from '@/assets/kestrine/tabs/emptyScreenIcons/profile-barcode.gif';
import logoKestrine from '@/assets/kestrine/tabs/images/logo-kestrine.png';
import checkKestrine from '@/assets/kestrine/tabs/onboarding/input-verify.png';
import loyaltyEnglish from '@/assets/kestrine/tabs/onboarding/KST_Loyalty_logo_EN.png';
import loyaltyFrench from '@/assets/kestrine/tabs/onboarding/KST_Loyalty_logo_FR.png';
import waitingTovrinEnglish from '@/assets/tovrin/tabs/emptyState/emptyPayment-EN.gif';
import waitingTovrinFrench from '@/assets/tovrin/tabs/emptyState/emptyPayment-FR.gif';
import thankYouTovrinEnglish from '@/assets/tovrin/tabs/emptyState/new-thankyou-en.png';
import thankYouTovrinFrench from '@/assets/tovrin/tabs/emptyState/new-thankyou-fr.png';
import logoTovrin from '@/assets/tovrin/tabs/images/TovrinLogo.png';
import checkTovrin from '@/assets/tovrin/tabs/onboarding/input-verify.png';
import loyaltyTovrin from '@/assets/tovrin/tabs/onboarding/tovrin-parvela-logo-2.png';
import { isTovrin } from '@/config/brand';
import { isFrench } from '@/localisation/locale';

export const BRAND_LOGO = isTovrin() ? logoTovrin : logoKestrine;
export const INPUT_CHECKED = isTovrin() ? checkTovrin : checkKestrine;
export const ONBOARDING_LOGO_FRENCH = isTovrin() ? loyaltyTovrin : loyaltyFrench;
export const ONBOARDING_LOGO_ENGLISH = isTovrin() ? loyaltyTovrin : loyaltyEnglish;

export function THANKYOU_IMAGE(): number {
  if (isTovrin()) return isFrench() ? thankYouTovrinFrench : thankYouTovrinEnglish;
  return isFrench() ? thankYouKestrineFrench : thankYouKestrineEnglish;
}

/** Animation shown instead of the barcode while the member number is missing. */
export function BARCODE_WAITING_IMAGE(): number {
  if (isTovrin()) return isFrench() ? waitingTovrinFrench : waitingTovrinEnglish;
  return waitingKestrine;
}
