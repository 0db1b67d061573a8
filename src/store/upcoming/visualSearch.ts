import { MODALS } from '@/constants/navigation';
import { NavigationService } from '@/routing/NavigationService';

export const navigateToSyteGallery = (_placement: string) => async () =>
  NavigationService.navigate(MODALS.SYTE_GALLERY_MODAL);
export const fetchBoundsByURL = (_imageUrl: string) => async () => {};
export const selectSimilarImage = (_imageUrl: string) => () => {};
export const openSyte = (_entry: { tag: string; placement: string; sku?: string }) => () => {};
