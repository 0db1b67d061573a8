import type { ParentCategoryEntry, TabCategoryState } from '@/store/shop/subCategories';

/**
 * Returns the parent of a tab's current category. Returns undefined for top-level categories, and for the category that
 * the customer opened first. While a category loads, `parentCategoryTree` still belongs to the previous category.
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
