import { type ReactNode, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { BazaarvoiceReviewsFeatureFlag, FeatureFlags, isFeatureActive, SyteFeatureFlag } from '@/config/featureFlags';
import { COLORS } from '@/constants/colors';
import type { Tab } from '@/constants/navigation';
import { textStyles } from '@/core/components/text/textStyles';
import { useProductPageState } from '@/core/shared/ProductParts/productPageState';
import { inChosenSize } from '@/core/shared/ProductParts/ProductPrice';
import type { Product } from '@/domain/product';
import { mergedTranslator } from '@/localisation';
import { useAppSelector } from '@/store';
import { loggedIn } from '@/store/authentication/loginStatus';
import { isUnisexCategory } from '@/store/PLP';
import { getItemPrice } from '@/utilities/prices';
import { getProductURL } from '@/utilities/webAddresses';

import { ExternalShare } from './ExternalShare';
import { LoyaltyBanner } from './LoyaltyBanner';
import { RecommendationStrip, TYPE_OF_RECOMMENDATION } from './RecommendationStrip';
import { Refs } from './Refs';
import { Reviews } from './Reviews/Reviews';
import { ShopSimilarSection } from './ShopSimilarSection';
import { ShopTheLook } from './ShopTheLook';
import { useIsTransitionDone } from './useIsTransitionDone';

interface ProductInformationProps {
  product: Product;
  /** The tab in which the product was opened. */
  tab: Tab;
  openShopSimilar: (imageUrl?: string) => void;
  /** Opens the registration for the rewards programme. */
  join: () => void;
  /** The size selection. */
  children: ReactNode;
}

/** The content of the product sheet below its header and the colours. */
export function ProductInformation({ product, tab, openShopSimilar, join, children }: ProductInformationProps) {
  const flags = useAppSelector(({ featureFlags }) => featureFlags);
  const isSignedIn = useAppSelector(loggedIn);
  const isUnisex = useAppSelector(({ subCategories }) => isUnisexCategory(subCategories[tab]));
  const { page, selectedSize, selectedLength } = useProductPageState();
  const priced = inChosenSize(product, selectedSize, selectedLength);
  const [registerReviews] = useState(() => Refs.setRef('reviews', page));
  const hasSlidIn = useIsTransitionDone();
  const hasVisualSearch = isFeatureActive(flags, SyteFeatureFlag);
  return (
    <>
      <View style={styles.block}>
        {children}
        {isFeatureActive(flags, FeatureFlags.LoyaltyVersion2) && (
          <LoyaltyBanner
            isLoyaltyMember={isSignedIn}
            price={priced.c_prices?.loyalty?.value ?? getItemPrice(priced)}
            onJoin={join}
          />
        )}
        <ExternalShare url={getProductURL(product.id)} title={product.name ?? ''} />
        {hasVisualSearch && <ShopSimilarSection videoId={product.videoId} openShopSimilar={openShopSimilar} />}
      </View>
      {isFeatureActive(flags, FeatureFlags.ShopTheLook) && <ShopTheLook currentProductId={product.id} />}
      {hasVisualSearch && !isUnisex && (
        <View style={styles.strip}>
          <Text role="heading" style={styles.title}>
            {mergedTranslator.t('PDP.selectedForYou')}
          </Text>
          <RecommendationStrip display={TYPE_OF_RECOMMENDATION.SELECTED_FOR_YOU} currentProductId={product.id} />
        </View>
      )}
      {isFeatureActive(flags, BazaarvoiceReviewsFeatureFlag) && (
        <View ref={registerReviews} collapsable={false}>
          {hasSlidIn && <Reviews product={product} />}
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  block: { gap: 16, paddingHorizontal: 16 },
  strip: { gap: 12 },
  title: { ...textStyles.section, paddingHorizontal: 16, color: COLORS.BLACK },
});
