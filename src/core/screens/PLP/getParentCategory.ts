import type { ParentCategoryEntry, TabCategoryState } from '@/store/shop/subCategories';

/**
 * One step up from the category that a tab shows; nothing where the shopper came into the tree. The
 * way from the root may still be that of the category shown before.
 */
export function getParentCategory({
  categoryId,
  parentCategoryTree: way,
  openingTopCategoryId,
}: Pick<TabCategoryState, 'categoryId' | 'parentCategoryTree' | 'openingTopCategoryId'>):
  ParentCategoryEntry | undefined {
  if (categoryId === openingTopCategoryId) return undefined;
  const place = way.findIndex(({ id }) => id === categoryId);
  return place === -1 ? way.at(-1) : way[place - 1];
}
