import { INFORMATION_EVENT } from '@/analytics/customEvents';
import { FadeContainer } from '@/core/components/motion/FadeContainer';
import { useProductPageState } from '@/core/shared/ProductParts/productPageState';
import { useAppSelector } from '@/store';
import { isProductLoaded, sizesIn } from '@/store/PDP';

import type { OverlayContent } from './OverlaySheet';
import { SizeAndFitOverSizes } from './SizeAndFitOverSizes';
import { SizeSelector } from './SizeSelector';
import type { SizeChoice } from './useSizeChoice';

const { DETAILS, SIZE_CHART } = INFORMATION_EVENT.FROM_PRODUCT;

interface SizeSectionProps {
  choice: SizeChoice;
  openOverlay: (content: OverlayContent) => void;
  openFindInStore: () => void;
}

/** The size selector of the product page, with the reviewers' rating of the fit and the size chart. */
export function SizeSection({ choice, openOverlay, openFindInStore }: SizeSectionProps) {
  const state = useProductPageState();
  const { product, selectedSize, selectedLength } = state;
  const flags = useAppSelector(({ featureFlags }) => featureFlags);
  if (!product) return null;
  const openSizeChart = () => openOverlay(SIZE_CHART);
  return (
    <>
      <SizeAndFitOverSizes onPressSizeChart={openSizeChart} />
      <FadeContainer
        opacity={choice.opacity}
        content={
          <SizeSelector
            sizes={sizesIn(product.skus, selectedLength)}
            lengths={product.hasLengths && product.lengths}
            availableLengths={Array.isArray(product.skus) ? [] : Object.keys(product.skus)}
            selectedSize={selectedSize}
            selectedLength={selectedLength}
            featureFlags={flags}
            isLoaded={isProductLoaded(state)}
            onSelectSizePress={(_size, skuId) => choice.selectSizeOf(skuId)}
            selectLength={choice.chooseLength}
            openDetails={() => openOverlay(DETAILS)}
            openSizeChart={openSizeChart}
            openFindInStore={openFindInStore}
          />
        }
      />
    </>
  );
}
