import { getBuildSetting } from '@/config/buildSettings';
import { CA, COUNTRY, type GiftCardType } from '@/constants/app';
import type { ShopVariant } from '@/domain/product';
import { ProductService } from '@/services/product/ProductService';

const productId = () => {
  if (getBuildSetting('PROJECT') === 'kestrine') return 'KSTGIFTCARD';
  return COUNTRY === CA ? 'TOVGIFTCARDCA' : 'TOVGIFTCARDUS';
};

/**
 * Returns the variant of the brand's gift card for an amount. If several match, returns the one for which `isPreferred`
 * is true, or picks one at random.
 */
export async function getGiftCard(
  amount: number,
  cardType: (typeof GiftCardType)[keyof typeof GiftCardType],
  isPreferred: (variant: ShopVariant) => boolean = () => false,
): Promise<ShopVariant | undefined> {
  const { data } = await ProductService.getById(productId());
  const fitting = (data.variants ?? []).filter(
    ({ variation_values, price }) => variation_values.cardType === cardType && price === amount,
  );
  return fitting.find(isPreferred) ?? fitting[Math.floor(Math.random() * fitting.length)];
}
