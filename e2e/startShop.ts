import { startSandbox } from '../sandbox/server';
import { buildWeb } from '../scripts/buildWeb';
import { serveApp } from '../scripts/serveApp';
import { BUILDS } from './builds';

/** With `GAPS`, the sandbox leaves optional fields empty, except for these fields, which the journeys need. */
const READ_BY_JOURNEYS = {
  '/content/': 'categoryId ctas isGuestCarousel items link name product text title',
  '/identity/': 'FirstName LanguageLocaleKey LastName MobilePhone programMember userRecord',
  '/shop/': `
    categories c_colorInv inventory label name product_name refinements
    description c_estimatedArrivalTime c_pickUpInStore c_sameDayThresholdTime c_shipToStore
    c_OMNIStatuses c_storeDetail c_trackingLinks phone
    c_eligibleLoyaltyValueForPoints c_fromStoreName c_merchandizeTotalGrossPrice
    balance eligibleRewards nonQualifying nonTransactionalActivities points
  `,
  '/shop/loyalty/': 'listOfTransactionJournals text title transactionJournal rewardPoints',
  '/visual-search/': 'floatPrice imageUrl original_data price Title_en',
  bvGetRatings: 'locale photos reviewText reviews title userNickname',
  SubmitReviewForm: 'Label Message RequiredLabel Value title',
  googlePlace: 'address_components long_name predictions short_name',
  Store: 'address1 city close distance geolocation hours mall mallName open postalCode state storeHours',
};

/** Bundles the app, and starts its four builds and the sandbox. */
export default async function startShop() {
  const dir = buildWeb('dist/web', { reuse: Boolean(process.env.REUSE_BUILD) });
  const sandbox = await startSandbox({ quiet: true, gaps: Number(process.env.GAPS ?? 0), whole: READ_BY_JOURNEYS });
  const settings = { SANDBOX_PORT: String(sandbox.port) };
  const apps = await Promise.all(
    Object.entries(BUILDS).map(async ([name, { brand, country }]) => ({
      name,
      ...(await serveApp({ dir, brand, country, port: 0, settings })),
    })),
  );
  // The servers use any free ports, so their addresses differ in each run. Playwright passes this environment variable
  // on to its workers.
  process.env.JOURNEY_ADDRESSES = JSON.stringify({
    sandbox: sandbox.url,
    ...Object.fromEntries(apps.map(({ name, url }) => [name, url])),
  });
  return async () => {
    await Promise.all(apps.map((app) => app.close()));
    await sandbox.close();
  };
}
