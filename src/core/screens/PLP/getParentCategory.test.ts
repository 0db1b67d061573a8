import { getParentCategory } from './getParentCategory';

const way = ['women', 'tops', 'tees'].map((id) => ({ id, name: id.toUpperCase() }));

it.each([
  ['from a subcategory to its parent category', 'tees', way, 'women', 'tops'],
  ['from the category that was opened first to the previous screen', 'tops', way.slice(0, 2), 'tops', undefined],
  ['from a top-level category to the previous screen', 'women', way.slice(0, 1), 'elsewhere', undefined],
  [
    'to the parent category, even if the store still has the category tree of a subcategory',
    'tops',
    way,
    'women',
    'women',
  ],
  [
    'to the parent category, even if the store still has the category tree of the parent',
    'tees',
    way.slice(0, 2),
    'women',
    'tops',
  ],
  ['to the previous screen if there is no category tree', 'tees', [], '', undefined],
])('the back button of a product list leads %s', (_, categoryId, parentCategoryTree, openingTopCategoryId, parent) => {
  expect(getParentCategory({ categoryId, parentCategoryTree, openingTopCategoryId })?.id).toBe(parent);
});
