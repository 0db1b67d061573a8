import { withTypedApartment } from './apartments';

test.each([
  ['3-218 queen', '218 Queen Street West', '3-218 Queen Street West'],
  ['App. É4 - 218 queen', '218 Queen Street West', 'App. É4 - 218 Queen Street West'],
  ['3-218 queen', '3-218 Queen Street West', '3-218 Queen Street West'],
  // House numbers of a building with several entrances.
  ['12-14 main', '12-14 Main Street', '12-14 Main Street'],
  ['12-14 main', '12 Main Street', '12 Main Street'],
])('"%s" and the suggestion "%s" become "%s"', (typed, suggested, expected) => {
  expect(withTypedApartment(suggested, typed)).toBe(expected);
});
