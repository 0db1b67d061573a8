import { pictureAddress } from './pictureAddress';

const picture = 'https://shop.example/pictures/products/7/front.jpg';

it.each([
  ['its size on the screen, in steps', picture, 130, 3, `${picture}?sw=480`],
  ['beside other values', `${picture}?v=2`, 100, 1, `${picture}?v=2&sw=120`],
  ['no more than the service draws', picture, 5000, 3, `${picture}?sw=2400`],
  ['a size that the address names already', `${picture}?sw=90`, 300, 2, `${picture}?sw=90`],
  ['nothing of another host', 'https://other.example/photo.jpg', 300, 2, 'https://other.example/photo.jpg'],
])('asks for %s', (_, address, width, density, expected) => {
  expect(pictureAddress(address, width, density)).toBe(expected);
});

it('asks for a shape of its own', () => {
  expect(pictureAddress(picture, 390, 2, 844)).toBe(`${picture}?sw=840&sh=1818`);
});
