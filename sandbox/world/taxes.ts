/*
 * Looks up a sales tax rate in a fixed table, by country first because "CA" is both a country and
 * a state.
 */
import type { Country } from './types';

/** Tax rates in percent, by province or state. */
const RATES: Record<Country, Readonly<Record<string, number>>> = {
  CA: {
    AB: 5, BC: 12, MB: 12, NB: 15, NL: 15, NS: 14, NT: 5, NU: 5, ON: 13, PE: 15, QC: 14.975, SK: 11, YT: 5,
  },
  US: {
    AL: 4, AK: 0, AZ: 5.6, AR: 6.5, CA: 7.25, CO: 2.9, CT: 6.35, DC: 6, DE: 0, FL: 6, GA: 4, HI: 4, IA: 6,
    ID: 6, IL: 6.25, IN: 7, KS: 6.5, KY: 6, LA: 5, MA: 6.25, MD: 6, ME: 5.5, MI: 6, MN: 6.875, MO: 4.225,
    MS: 7, MT: 0, NC: 4.75, ND: 5, NE: 5.5, NH: 0, NJ: 6.625, NM: 4.875, NV: 6.85, NY: 4, OH: 5.75, OK: 4.5,
    OR: 0, PA: 6, RI: 7, SC: 6, SD: 4.2, TN: 7, TX: 6.25, UT: 4.85, VA: 4.3, VT: 6, WA: 6.5, WI: 5, WV: 6, WY: 4,
  },
};

/**
 * Gives undefined for an unknown or lower-case code, but 0 for places such as Oregon, so compare
 * with undefined.
 */
export const taxRate = (country: Country, state: string): number | undefined => RATES[country][state];
