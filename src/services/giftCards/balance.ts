import { getBuildSetting } from '@/config/buildSettings';
import { ApiGo } from '@/services/http/ApiGo';

/** What a gift card is worth, in dollars. */
export async function checkBalance(cardNumber: string, pin: string): Promise<number> {
  const { data } = await ApiGo.post<{ balance?: number }>('/smartclixx/api/v1/balance', {
    cardNumber,
    securityCode: pin,
    siteId: getBuildSetting('SITE_ID'),
    operatorId: getBuildSetting('GIFT_CARD_OPERATOR_ID'),
  });
  return data.balance ?? 0;
}
