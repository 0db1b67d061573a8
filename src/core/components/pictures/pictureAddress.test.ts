import { pictureAddress } from './pictureAddress';

const picture = 'https://shop.example/pictures/products/7/front.jpg';

it.each([
  ['the display size, rounded up to the next step', picture, 130, 3, `${picture}?sw=480`],
  ['the size in addition to other parameters', `${picture}?v=2`, 100, 1, `${picture}?v=2&sw=120`],
  ['at most the largest size of the service', picture, 5000, 3, `${picture}?sw=2400`],
  ['the size that the URL already contains', `${picture}?sw=90`, 300, 2, `${picture}?sw=90`],
  [
    'no size for a picture from another host',
    'https://other.example/photo.jpg',
    300,
    2,
    'https://other.example/photo.jpg',
  ],
])('size in the URL of a picture: %s', (_, address, width, density, expected) => {
  expect(pictureAddress(address, width, density)).toBe(expected);
});

it('requests the proportions of the view if a height is given', () => {
  expect(pictureAddress(picture, 390, 2, 844)).toBe(`${picture}?sw=840&sh=1818`);
});
