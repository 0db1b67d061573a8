import type { Brand, Country, Hours, Store } from './types';

const open = (from: string, to: string) => ({ open: from, close: to });
const weekdays = (from: string, to: string, saturday: string, sunday: Hours['sun']): Hours => ({
  mon: open(from, to),
  tue: open(from, to),
  wed: open(from, to),
  thu: open(from, '21:00'),
  fri: open(from, '21:00'),
  sat: open(from, saturday),
  sun: sunday,
});
const MALL = weekdays('10:00', '18:00', '17:00', open('11:00', '17:00'));
const STREET = weekdays('10:00', '19:00', '18:00', open('12:00', '17:00'));
/** Closed on Sundays. */
const SMALL = weekdays('09:30', '17:30', '17:00', open('Closed', 'Closed'));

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

const ROWS: readonly Row[] = [
  ['Place Ville-Neuve', '1450 rue Sainte-Catherine O.', 'Montréal', 'QC', 'CA', 'H3G 1R3', '514-555-0101', 45.4975, -73.5773, STREET, 'both'],
  ['Carrefour Laurier', '2700 boul. Laurier', 'Québec', 'QC', 'CA', 'G1V 2L8', '418-555-0102', 46.7703, -71.2836, MALL, 'both'],
  ['Galeries de la Rivière', '1100 boul. Maloney O.', 'Gatineau', 'QC', 'CA', 'J8T 6G3', '819-555-0103', 45.4811, -75.6985, SMALL, 'kestrine'],
  ['Queen Street Court', '218 Yonge St.', 'Toronto', 'ON', 'CA', 'M5B 2H1', '416-555-0104', 43.6544, -79.3807, STREET, 'both'],
  ['Lakeside Square', '100 City Centre Dr.', 'Mississauga', 'ON', 'CA', 'L5B 2C9', '905-555-0105', 43.5932, -79.6424, MALL, 'tovrin'],
  ['Canal Centre', '50 Rideau St.', 'Ottawa', 'ON', 'CA', 'K1N 9J7', '613-555-0106', 45.4255, -75.6920, MALL, 'both'],
  ['Granville Arcade', '701 Granville St.', 'Vancouver', 'BC', 'CA', 'V7Y 1G5', '604-555-0107', 49.2829, -123.1187, STREET, 'both'],
  ['Prairie Gate', '6455 Macleod Trail SW', 'Calgary', 'AB', 'CA', 'T2H 0K8', '403-555-0108', 50.9983, -114.0735, MALL, 'kestrine'],
  ['Harbour Landing', '7001 Mumford Rd.', 'Halifax', 'NS', 'CA', 'B3L 4N9', '902-555-0109', 44.6490, -63.6190, SMALL, 'both'],
  ['Hudson Row', '412 W Broadway', 'New York', 'NY', 'US', '10012', '212-555-0110', 40.7240, -74.0010, STREET, 'both'],
  ['Back Bay Arcade', '100 Huntington Ave.', 'Boston', 'MA', 'US', '02116', '617-555-0111', 42.3471, -71.0780, MALL, 'kestrine'],
  ['Lakeshore Walk', '835 N Michigan Ave.', 'Chicago', 'IL', 'US', '60611', '312-555-0112', 41.8979, -87.6229, MALL, 'both'],
  ['Sunset Promenade', '1200 Abbot Kinney Blvd.', 'Los Angeles', 'CA', 'US', '90291', '310-555-0113', 33.9911, -118.4680, STREET, 'tovrin'],
  ['Pine Street Market', '400 Pine St.', 'Seattle', 'WA', 'US', '98101', '206-555-0114', 47.6113, -122.3370, MALL, 'both'],
  ['Elm & Third', '300 Elm St.', 'Burlington', 'VT', 'US', '05401', '802-555-0115', 44.4790, -73.2120, SMALL, 'both'],
];

export const createStores = (): Store[] =>
  ROWS.map(([mall, address1, city, state, country, postalCode, phone, latitude, longitude, hours, brands], index) => ({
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
  }));
