import { getParentCategory } from './getParentCategory';

const way = ['women', 'tops', 'tees'].map((id) => ({ id, name: id.toUpperCase() }));

it.each([
  ['from a subcategory to its parent category', 'tees', way, 'women', 'tops'],
  ['out of the list, from the category where the customer started', 'tops', way.slice(0, 2), 'tops', undefined],
  ['out of the list, from a top-level category', 'women', way.slice(0, 1), 'elsewhere', undefined],
  ['to the parent category, while the tree still belongs to a subcategory', 'tops', way, 'women', 'women'],
  ['to the parent category, while the tree still belongs to the parent', 'tees', way.slice(0, 2), 'women', 'tops'],
  ['out of the list, if there is no category tree', 'tees', [], '', undefined],
])('the back button of a product list leads %s', (_, categoryId, parentCategoryTree, openingTopCategoryId, parent) => {
  expect(getParentCategory({ categoryId, parentCategoryTree, openingTopCategoryId })?.id).toBe(parent);
});
