import { getParentCategory } from './getParentCategory';

const way = ['women', 'tops', 'tees'].map((id) => ({ id, name: id.toUpperCase() }));

it.each([
  ['to the level above, below the first category', 'tees', way, 'women', 'tops'],
  ['out of the list, at the first category', 'tops', way.slice(0, 2), 'tops', undefined],
  ['out of the list, at the top category', 'women', way.slice(0, 1), 'elsewhere', undefined],
  ['to the level above, while the tree is still that of a subcategory', 'tops', way, 'women', 'women'],
  ['to the level above, while the tree is still that of the parent', 'tees', way.slice(0, 2), 'women', 'tops'],
  ['out of the list, without a category tree', 'tees', [], '', undefined],
])('the back button leads %s', (_, categoryId, parentCategoryTree, openingTopCategoryId, parent) => {
  expect(getParentCategory({ categoryId, parentCategoryTree, openingTopCategoryId })?.id).toBe(parent);
});
