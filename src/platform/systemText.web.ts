import { bestLanguage } from './device';

/** Returns the text in the device's language, for dialogs that replace the system's. */
export const systemText = (en: string, fr: string): string => (bestLanguage(['en', 'fr']) === 'fr' ? fr : en);
