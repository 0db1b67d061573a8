import { getParentCategory } from './getParentCategory';

const way = ['women', 'tops', 'tees'].map((id) => ({ id, name: id.toUpperCase() }));

it.each([
  ['below the entry, to the level above', 'tees', way, 'women', 'tops'],
  ['at the entry, out of the list', 'tops', way.slice(0, 2), 'tops', undefined],
  ['at the top, out of the list', 'women', way.slice(0, 1), 'elsewhere', undefined],
  ['again, before the way of the category above has come', 'tops', way, 'women', 'women'],
  ['before the way of the category below has come', 'tees', way.slice(0, 2), 'women', 'tops'],
  ['without any way, out of the list', 'tees', [], '', undefined],
])('leads back %s', (_, categoryId, parentCategoryTree, openingTopCategoryId, parent) => {
  expect(getParentCategory({ categoryId, parentCategoryTree, openingTopCategoryId })?.id).toBe(parent);
});
