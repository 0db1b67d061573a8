import { bestLanguage } from './device';

/** For dialogs in place of the system's: they speak the device's language, as on phones. */
export const systemText = (en: string, fr: string): string => (bestLanguage(['en', 'fr']) === 'fr' ? fr : en);
