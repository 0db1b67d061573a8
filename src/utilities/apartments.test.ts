import { withTypedApartment } from './apartments';

test.each([
  ['3-218 queen', '218 Queen Street West', '3-218 Queen Street West'],
  ['App. É4 - 218 queen', '218 Queen Street West', 'App. É4 - 218 Queen Street West'],
  ['3-218 queen', '3-218 Queen Street West', '3-218 Queen Street West'],
  ['218 queen st, Apt. 3', '218 Queen Street West', '218 Queen Street West, Apt. 3'],
  ['218 queen #3 ', '218 Queen Street West', '218 Queen Street West #3'],
  ['218 queen unité 3', '218 Queen Street West', '218 Queen Street West unité 3'],
  ['218 queen apt3', '218 Queen Street West APT 3', '218 Queen Street West APT 3'],
  ['218 queen suite b', '218 Queen Street West', '218 Queen Street West suite b'],
  ['1200 ste catherine', '1200 Rue Sainte-Catherine Ouest', '1200 Rue Sainte-Catherine Ouest'],
  ['1420 highway #7', '1420 Highway 7 East', '1420 Highway 7 East'],
  ['10 unity road', '10 Unity Road', '10 Unity Road'],
  // House numbers of a building with several entrances.
  ['12-14 main', '12-14 Main Street', '12-14 Main Street'],
  ['12-14 main', '12 Main Street', '12 Main Street'],
])('"%s" and the suggestion "%s" become "%s"', (typed, suggested, expected) => {
  expect(withTypedApartment(suggested, typed)).toBe(expected);
});
