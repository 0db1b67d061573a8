import { ErrorsHandler } from './ErrorsHandler';

test.each([
  ['REQUEST_ADD_TO_CART', 'An error occurred while adding the item to the cart'],
  ['ProductItemNotAvailableException', 'Some items are out of stock, please review your cart'],
  ['request_add_to_cart', 'An error occurred'],
  [new Error('REQUEST_ADD_TO_CART'), 'An error occurred'],
])('the error %p has the message "%s"', (code, text) => {
  expect(ErrorsHandler.interpretErrorForUser(code)).toBe(text);
});
