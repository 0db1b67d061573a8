/*
 * Asks the gateway for the balance of a gift card, as the full response or as a plain number.
 */
import { getBuildSetting } from '@/config/buildSettings';
import { ApiGo } from '@/services/http/ApiGo';
import type { Answer } from '@/services/http/client';
import { asNumber } from '@/services/http/responseFields';

/**
 * Callers pass only the card's own data; the site and operator ids come from the build settings.
 */
export const requestBalance = (cardNumber: string, securityCode: string): Promise<Answer<{ balance?: number }>> =>
  ApiGo.post('/smartclixx/api/v1/balance', {
    cardNumber,
    securityCode,
    siteId: getBuildSetting('SITE_ID'),
    operatorId: getBuildSetting('GIFT_CARD_OPERATOR_ID'),
  });

/** Returns the balance of a gift card in dollars. */
export const checkBalance = async (cardNumber: string, pin: string): Promise<number> =>
  asNumber((await requestBalance(cardNumber, pin)).data.balance) ?? 0;
