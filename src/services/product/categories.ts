import { ERROR_CODES } from '@/runtime/errorCodes';
import { describeFailure } from '@/runtime/failures';
import { QAV } from '@/runtime/QAV';

import { OCAPI } from '../http/OCAPI';
import { pathSegment } from '../http/pathSegment';
import { asText, listOf } from '../http/responseFields';

export interface SubCategoryEntry {
  categoryId: string;
  name: string;
}

export interface ParentCategoryEntry {
  id: string;
  name: string;
}

interface SubCategory extends ParentCategoryEntry {
  c_showInMenu?: unknown;
}

interface ShopCategory {
  id: string;
  name?: string;
  categories?: SubCategory[];
  /** Path from the root of the catalogue to this category. */
  parent_category_tree: ParentCategoryEntry[];
}

const readCategories = listOf<SubCategory>('category', { id: asText, name: asText });

/** Returns the category, followed by the subcategories that menus show. */
export function mapSFToCategoryResults({ id, categories, ...category }: ShopCategory): SubCategoryEntry[] {
  // The last entry of the path also contains the category's name.
  const name = category.name ?? category.parent_category_tree.at(-1)?.name ?? '';
  const shown = readCategories(categories).filter(({ c_showInMenu }) => c_showInMenu === true);
  return [{ id, name }, ...shown].map((entry) => ({ categoryId: entry.id, name: entry.name }));
}

/** Returns the path to the category, without the root of the catalogue. */
export const mapParentCategoryTree = ({ parent_category_tree: tree }: ShopCategory): ParentCategoryEntry[] =>
  readCategories(tree.slice(1)).map(({ id, name }) => ({ id, name }));

/** Loads a category. Never rejects: resolves with undefined on failure, and with null if the category doesn't exist. */
export async function getCategories(categoryId: string) {
  try {
    const { data } = await OCAPI.get<ShopCategory | null | ''>(`categories/${pathSegment(categoryId)}`);
    if (!data) return null;
    return { categories: mapSFToCategoryResults(data), parentCategoryTree: mapParentCategoryTree(data) };
  } catch (error) {
    QAV.handleError(ERROR_CODES.NETWORK_ERROR, 'Error on getting subcategories', error);
    return describeFailure(error).status === 404 ? null : undefined;
  }
}
