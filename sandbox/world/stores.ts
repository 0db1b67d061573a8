/*
 * Builds the sample stores of both brands from a compact table with one row per store. The opening
 * hours are a few objects made once, when the module loads, and the rows refer to them by name.
 * Each call of the exported function turns the rows into new store objects. Ids and the two
 * service flags aren't in the table but follow from a row's position, so the order of the rows is
 * part of the data.
 */
import type { Brand, Country, Hours, Store } from './types';

/**
 * Times are plain strings that nothing here checks or parses. A closed day therefore has the same
 * shape as the others, with the word "Closed" as both its opening and its closing time.
 */
const open = (from: string, to: string) => ({ open: from, close: to });
/**
 * `to` is the closing time from Monday to Wednesday only, since Thursday and Friday always end at
 * 21:00. `saturday` is just a closing time, because Saturday opens at `from` like the weekdays,
 * whereas `sunday` brings its own opening time too.
 */
const weekdays = (from: string, to: string, saturday: string, sunday: Hours['sun']): Hours => ({
  mon: open(from, to),
  tue: open(from, to),
  wed: open(from, to),
  thu: open(from, '21:00'),
  fri: open(from, '21:00'),
  sat: open(from, saturday),
  sun: sunday,
});
/**
 * Gives 10:00 to 18:00 from Monday to Wednesday, 10:00 to 21:00 on Thursday and Friday, 10:00 to
 * 17:00 on Saturday and 11:00 to 17:00 on Sunday.
 */
const MALL = weekdays('10:00', '18:00', '17:00', open('11:00', '17:00'));
const STREET = weekdays('10:00', '19:00', '18:00', open('12:00', '17:00'));
/** Different opening hours on every day, to test how the app displays them. */
const MARKET: Hours = {
  mon: open('11:00', '17:30'),
  tue: open('10:30', '18:00'),
  wed: open('10:00', '19:00'),
  thu: open('10:00', '20:00'),
  fri: open('10:00', '21:00'),
  sat: open('09:00', '18:00'),
  sun: open('09:30', '17:00'),
};
/** Closed on Sundays. */
const SMALL = weekdays('09:30', '17:30', '17:00', open('Closed', 'Closed'));

/**
 * The values are matched by position, and the first seven are strings apart from the narrower
 * `country`. The compiler thus wouldn't notice if, for example, city and state were swapped. "CA"
 * is a valid state (California) as well as a country. `mall` may be empty, as it is for a store
 * that has only a street address.
 */
type Row = readonly [
  mall: string,
  address: string,
  city: string,
  state: string,
  country: Country,
  postalCode: string,
  phone: string,
  latitude: number,
  longitude: number,
  hours: Hours,
  brands: 'both' | Brand,
];

// One store per line.
// prettier-ignore
const ROWS: readonly Row[] = [
  ['Place Ville-Neuve', '1450 rue Sainte-Catherine O.', 'Montréal', 'QC', 'CA', 'H3G 1R3', '514-555-0101', 45.4975, -73.5773, STREET, 'both'],
  ['Carrefour Laurier', '2700 boul. Laurier', 'Québec', 'QC', 'CA', 'G1V 2L8', '418-555-0102', 46.7703, -71.2836, MALL, 'both'],
  ['Galeries de la Rivière', '1100 boul. Maloney O.', 'Gatineau', 'QC', 'CA', 'J8T 6G3', '819-555-0103', 45.4811, -75.6985, SMALL, 'kestrine'],
  ['Queen Street Court', '218 Yonge St.', 'Toronto', 'ON', 'CA', 'M5B 2H1', '416-555-0104', 43.6544, -79.3807, STREET, 'both'],
  ['Lakeside Square', '100 City Centre Dr.', 'Mississauga', 'ON', 'CA', 'L5B 2C9', '905-555-0105', 43.5932, -79.6424, MALL, 'tovrin'],
  ['Canal Centre', '50 Rideau St.', 'Ottawa', 'ON', 'CA', 'K1N 9J7', '613-555-0106', 45.4255, -75.692, MALL, 'both'],
  ['Granville Arcade', '701 Granville St.', 'Vancouver', 'BC', 'CA', 'V7Y 1G5', '604-555-0107', 49.2829, -123.1187, STREET, 'both'],
  ['Prairie Gate', '6455 Macleod Trail SW', 'Calgary', 'AB', 'CA', 'T2H 0K8', '403-555-0108', 50.9983, -114.0735, MALL, 'kestrine'],
  ['Harbour Landing', '7001 Mumford Rd.', 'Halifax', 'NS', 'CA', 'B3L 4N9', '902-555-0109', 44.649, -63.619, SMALL, 'both'],
  ['Hudson Row', '412 W Broadway', 'New York', 'NY', 'US', '10012', '212-555-0110', 40.724, -74.001, STREET, 'both'],
  ['Back Bay Arcade', '100 Huntington Ave.', 'Boston', 'MA', 'US', '02116', '617-555-0111', 42.3471, -71.078, MALL, 'kestrine'],
  ['Lakeshore Walk', '835 N Michigan Ave.', 'Chicago', 'IL', 'US', '60611', '312-555-0112', 41.8979, -87.6229, MALL, 'both'],
  ['Sunset Promenade', '1200 Abbot Kinney Blvd.', 'Los Angeles', 'CA', 'US', '90291', '310-555-0113', 33.9911, -118.468, STREET, 'tovrin'],
  ['Pine Street Market', '400 Pine St.', 'Seattle', 'WA', 'US', '98101', '206-555-0114', 47.6113, -122.337, MALL, 'both'],
  ['Elm & Third', '300 Elm St.', 'Burlington', 'VT', 'US', '05401', '802-555-0115', 44.479, -73.212, SMALL, 'both'],
  ['', '4200 rue Saint-Denis', 'Montréal', 'QC', 'CA', 'H2J 2K8', '514-555-0116', 45.5237, -73.5838, MARKET, 'both'],
  ['Carrefour des Érables', '3035 boul. Le Carrefour', 'Laval', 'QC', 'CA', 'H7T 1C7', '450-555-0117', 45.5693, -73.7497, MALL, 'both'],
  ['Quartier du Fleuve', '9350 boul. Leduc', 'Brossard', 'QC', 'CA', 'J4Y 0B3', '450-555-0118', 45.4457, -73.433, MALL, 'tovrin'],
  ['Place du Lac', '6801 Transcanadienne, #12', 'Pointe-Claire', 'QC', 'CA', 'H9R 5J2', '514-555-0119', 45.4632, -73.8285, MALL, 'kestrine'],
  ["Galeries de l'Estrie", '3050 boul. de Portland', 'Sherbrooke', 'QC', 'CA', 'J1L 1K1', '819-555-0120', 45.4025, -71.9486, SMALL, 'both'],
  ['Bloor Gardens', '55 Bloor St. W', 'Toronto', 'ON', 'CA', 'M4W 1A5', '416-555-0121', 43.6698, -79.3882, STREET, 'both'],
  ['Northview Centre', '3401 Dufferin St.', 'Toronto', 'ON', 'CA', 'M6A 2T9', '416-555-0122', 43.7254, -79.4521, MALL, 'both'],
  ['Forest City Place', '1680 Richmond St.', 'London', 'ON', 'CA', 'N6G 3Y9', '519-555-0123', 43.0266, -81.2813, MALL, 'both'],
  ['Willow Centre', '4700 Kingsway', 'Burnaby', 'BC', 'CA', 'V5H 4M5', '604-555-0124', 49.2276, -123.0003, MALL, 'both'],
  ['Harbour Walk', '1150 Douglas St.', 'Victoria', 'BC', 'CA', 'V8W 3M9', '250-555-0125', 48.4262, -123.3657, SMALL, 'both'],
  ['River Valley Mall', '8882 170 St.', 'Edmonton', 'AB', 'CA', 'T5T 4J2', '780-555-0126', 53.5225, -113.6242, MALL, 'both'],
  ['Red River Place', '1485 Portage Ave.', 'Winnipeg', 'MB', 'CA', 'R3G 0W4', '204-555-0127', 49.882, -97.199, MALL, 'both'],
  ['Bridge City Centre', '201 1st Ave. S', 'Saskatoon', 'SK', 'CA', 'S7K 1J5', '306-555-0128', 52.127, -106.666, SMALL, 'both'],
  ['Champlain Corner', '477 Paul St.', 'Dieppe', 'NB', 'CA', 'E1A 4X5', '506-555-0129', 46.096, -64.756, SMALL, 'both'],
  ['Signal Court', '48 Kenmount Rd.', "St. John's", 'NL', 'CA', 'A1B 1W3', '709-555-0130', 47.556, -52.756, SMALL, 'both'],
  ['Fifth & Fiftieth', '620 Fifth Ave.', 'New York', 'NY', 'US', '10020', '212-555-0131', 40.7585, -73.978, STREET, 'both'],
  ['Atlantic Yard', '620 Atlantic Ave.', 'Brooklyn', 'NY', 'US', '11217', '718-555-0132', 40.684, -73.977, MALL, 'both'],
  ['Liberty Arcade', '1625 Chestnut St.', 'Philadelphia', 'PA', 'US', '19103', '215-555-0133', 39.952, -75.168, MALL, 'both'],
  ['Old Port Arcade', '26 Exchange St.', 'Portland', 'ME', 'US', '04101', '207-555-0134', 43.657, -70.255, SMALL, 'both'],
  ['Rose City Square', '701 SW 5th Ave.', 'Portland', 'OR', 'US', '97204', '503-555-0135', 45.518, -122.678, MALL, 'both'],
];

/**
 * The first row gets id 301 and the last of the 35 gets 335. Append new stores at the end, since
 * inserting one would shift the ids and flags of all rows after it. Indexes 2, 6, 10 and so on
 * can't ship to store, and indexes 3, 8, 13 and so on have no pickup. Index 18 (id 319) meets both
 * conditions, so it is the only store with neither service. The `hours` object is shared by all
 * stores with the same schedule, also between calls, so changing it in one store changes the
 * others.
 */
export const createStores = (): Store[] =>
  ROWS.map(
    (
      [mall, address1, city, state, country, postalCode, phone, latitude, longitude, hours, brands],
      index,
    ) => ({
      id: String(301 + index),
      brands: brands === 'both' ? ['kestrine', 'tovrin'] : [brands],
      mall,
      address1,
      address2: '',
      city,
      state,
      country,
      postalCode,
      phone,
      latitude,
      longitude,
      hours,
      canShipToStore: index % 4 !== 2,
      canPickUp: index % 5 !== 3,
    }),
  );
