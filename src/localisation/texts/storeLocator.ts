/*
 * Builds the store locator's table of texts: messages, day names, and country and state codes.
 * Most state codes read alike in English and French, so a small helper turns a bare list of them
 * into rows, which are spread among the handwritten rows before the whole table goes to `rows`.
 */
import { rows } from '../rows';

interface SameRow {
  en: string;
  fr: string;
}

/** Rows of codes that read the same in every language. */
function unchanged<Code extends string>(...codes: Code[]) {
  // The tuple type keeps each pair as key and row; without it TypeScript would infer an array of
  // mixed elements and lose the row type. For example, 'AB' becomes ['AB', { en: 'AB', fr: 'AB'
  // }].
  const entries = codes.map((code): [string, SameRow] => [code, { en: code, fr: code }]);
  // `Object.fromEntries` types its keys as plain strings, so the cast restores the literal codes
  // passed in. A repeated code just overwrites itself with an equal row.
  return Object.fromEntries(entries) as Record<Code, SameRow>;
}

/**
 * In `states`, later entries win: a code with its own French form, such as BC, must stay out of
 * the second `unchanged` list, or its French would revert to the bare code. `milesAway` changes
 * only the unit label for `enUS` and converts nothing, so `distance` must already be in that unit.
 * `weekDays` and `days` share the keys mon to sun, so one key finds both the short and the full
 * name.
 */
export const storeLocator = rows({
  findAStore: { en: 'Find a store', fr: 'Trouvez un magasin' },
  changeCountry: { en: 'Change Country', fr: 'Changer de pays' },
  changeState: { en: 'Change State', fr: 'Changer d’État' },
  changeProvince: { en: 'Change Province', fr: 'Changer de province' },
  changeCity: { en: 'Change City', fr: 'Changer de ville' },
  searchManually: { en: 'Search Manually', fr: 'Recherche manuelle' },
  searchStoresManually: { en: 'Search in Another City', fr: 'Chercher dans une autre ville' },
  buttonTextWithStores: { en: 'Show in {{city}}', fr: 'Afficher à {{city}}' },
  buttonTextWithNoStores: { en: 'CLOSE', fr: 'FERMER' },
  milesAway: { en: '{{distance}} KM', enUS: '{{distance}} MI', fr: '{{distance}} KM' },
  getDirections: { en: 'GET DIRECTIONS', fr: 'COMMENT VOUS Y RENDRE!' },
  call: { en: 'Call {{store}}', fr: 'Appeler {{store}}' },
  noStoresAvailable: {
    en: "Sorry, We couldn't find a store near you.",
    fr: 'Désolé, nous n’avons trouvé aucun magasin à proximité.',
  },
  nearStoresAvailable: {
    en: 'Sorry, the store closest to you is in ',
    fr: 'Désolé, le magasin le plus proche se trouve à ',
  },
  sorry: { en: 'Uh-oh', fr: 'Oh, oh' },
  noCountryMessage: {
    en: 'Stores no longer exists for {{country}}, please select another country',
    fr: 'Il n’y a plus de magasins dans ce pays ({{country}}). Veuillez en choisir un autre.',
    frTovrin: 'Il n’y a plus de magasins dans ce pays ({{country}}). Choisis-en un autre.',
  },
  weekDays: {
    mon: { en: 'Mon', fr: 'Lun' },
    tue: { en: 'Tue', fr: 'Mar' },
    wed: { en: 'Wed', fr: 'Mer' },
    thu: { en: 'Thu', fr: 'Jeu' },
    fri: { en: 'Fri', fr: 'Ven' },
    sat: { en: 'Sat', fr: 'Sam' },
    sun: { en: 'Sun', fr: 'Dim' },
  },
  days: {
    mon: { en: 'Monday', fr: 'Lundi' },
    tue: { en: 'Tuesday', fr: 'Mardi' },
    wed: { en: 'Wednesday', fr: 'Mercredi' },
    thu: { en: 'Thursday', fr: 'Jeudi' },
    fri: { en: 'Friday', fr: 'Vendredi' },
    sat: { en: 'Saturday', fr: 'Samedi' },
    sun: { en: 'Sunday', fr: 'Dimanche' },
  },
  selectedCountry: {
    US: { en: 'US', fr: 'É.-U.' },
    CA: { en: 'CAN', fr: 'CAN' },
  },
  // For codes as the store list has them. One that is missing here is shown itself.
  states: {
    ...unchanged('AB', 'MB', 'NU', 'ON', 'QC', 'SK', 'YT'),
    BC: { en: 'BC', fr: 'C.-B.' },
    NB: { en: 'NB', fr: 'N.-B.' },
    NL: { en: 'NL', fr: 'T.-N.-L.' },
    NT: { en: 'NT', fr: 'T. N.-O.' },
    NS: { en: 'NS', fr: 'N.-É.' },
    PE: { en: 'PE', fr: 'Î.-P.-É.' },
    ...unchanged(
      'AL',
      'AK',
      'AZ',
      'AR',
      'CA',
      'CO',
      'CT',
      'DE',
      'FL',
      'GA',
      'HI',
      'ID',
      'IL',
      'IN',
      'IA',
      'KS',
      'KY',
      'LA',
      'ME',
      'MD',
      'MA',
      'MN',
      'MS',
      'MO',
      'MT',
      'NE',
      'NV',
      'NH',
      'NJ',
      'NM',
      'NY',
      'NC',
      'ND',
      'OH',
      'OK',
      'OR',
      'PA',
      'RI',
      'SC',
      'SD',
      'TN',
      'TX',
      'UT',
      'VT',
      'VA',
      'WA',
      'WV',
      'WI',
      'WY',
    ),
  },
});
