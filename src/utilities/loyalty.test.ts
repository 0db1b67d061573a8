import { inBuild } from '../../scripts/inBuild';
import * as loyalty from './loyalty';

it.each([
  // tier, points of this year, next tier, missing points
  ['Tier 1', 0, 'Muse', 300],
  ['Tier 1', 299, 'Muse', 1],
  ['Tier 1', 300, 'Icon', 300],
  ['Tier 2', 450, 'Icon', 150],
  ['Tier 2', 200, 'Icon', 400],
  ['Tier 3', 200, undefined, undefined],
  ['Tier 2', 600, undefined, undefined],
  // An unknown tier counts as the lowest one.
  ['tier 2', 20, 'Muse', 280],
])(
  'for a member in %s with %d points, the next tier is %s (missing points: %s)',
  (tier, qualifyingPoints, name, points) => {
    expect(loyalty.calculatePointsToNextRewards(tier, qualifyingPoints)).toEqual(name && { name, points });
  },
);

it.each([
  // enrolment date, current time, next anniversary
  ['2020-05-10', '2024-05-10T12:00', '05/10/2025'],
  ['2020-05-10', '2024-05-09T12:00', '05/10/2024'],
  ['2020-05-10T23:30:00', '2024-05-10T12:00', '05/10/2024'],
  ['2020-02-29', '2023-02-28T12:00', '02/29/2024'],
  ['2020-02-29', '2022-06-01T12:00', '02/28/2023'],
  ['2020-05-10T00:00:00.000Z', '2024-05-09T12:00', '05/10/2024'],
  // Enrolled in the evening, when the UTC date was already the next day.
  ['2024-05-11', '2024-05-10T21:00', '05/11/2025'],
  ['2025-01-01T00:00:00Z', '2024-12-31T21:00', '01/01/2026'],
])('for an enrolment on %s and the current time %s, the next anniversary is %s', (enrolled, now, day) => {
  expect(loyalty.formatShortDate(loyalty.getNextAnniversary(enrolled, new Date(now)))).toBe(day);
});

it('throws if the enrolment date is missing or invalid', () => {
  for (const day of [undefined, '', 'soon']) expect(() => loyalty.getNextAnniversary(day)).toThrow('EnrollmentDate');
});

it("marks activities of a brand as completed only in that brand's builds", () => {
  const done = { downloadedAppKST: true, emailSubscribedTOV: true, shopWebOrApp: true, shopStore: true };
  const idsOf = ({ mapCompletedActivities }: typeof loyalty) =>
    mapCompletedActivities(done).flatMap(({ ID, isCompleted }) => (isCompleted ? [ID] : []));
  expect(idsOf(loyalty)).toEqual(['DownloadApp', 'ShopBoth']);
  inBuild({ brand: 'tovrin' }, () => expect(idsOf(require('./loyalty'))).toEqual(['Subscribe', 'ShopBoth']));
});

it("recognises types of rewards and history entries by texts in the app's language", () => {
  const read = ({ getRewardKind, getTransactionKeys }: typeof loyalty) => [
    ...['Double BIRTHDAY points', 'ÉCHANGE de points', 'Redeem', '10 %'].map((text) => getRewardKind({ text })),
    ...['Purchase', 'Achat'].map(getTransactionKeys),
  ];
  expect(read(loyalty)).toEqual(['birthday', undefined, 'redeem', undefined, 'purchase', undefined]);
  inBuild({ language: 'fr-CA' }, () =>
    expect(read(require('./loyalty'))).toEqual(['double', 'redeem', undefined, undefined, undefined, 'purchase']),
  );
});
