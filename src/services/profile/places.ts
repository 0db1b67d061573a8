import type { AddressFormRecord } from '@/domain/basket';
import { asText, listOf } from '@/services/http/answers';
import { ApiGo } from '@/services/http/ApiGo';
import { isRegionOf } from '@/utilities/regions';

/** An address that may be the one being typed. */
export interface Prediction {
  place_id: string;
  description: string;
}

interface PlaceDetails {
  /** Number and street. */
  name?: string;
  address_components?: { types?: string[]; long_name?: string; short_name?: string }[];
}

const getGooglePlaceAutocompleteData = async <Answer>(
  params: Record<string, string | boolean | undefined>,
): Promise<Answer> => (await ApiGo.get<Answer>('/gcf/googlePlaceAutocomplete', { params })).data;

export interface PlaceSearch {
  text: string;
  /** Two letters. */
  country: string;
  isBillingAddress?: boolean;
  /** The same for all requests of one search, up to that for the chosen place. */
  sessionToken: string;
}

const readPredictions = listOf<Prediction>('suggested address', { place_id: asText, description: asText });

export async function searchPlaces({ text, country, isBillingAddress, sessionToken }: PlaceSearch) {
  const { predictions } = await getGooglePlaceAutocompleteData<{ predictions?: unknown }>({
    address: text,
    getCountry: country,
    sessionToken,
    isBillingAddress,
  });
  return readPredictions(predictions);
}

export type PlaceFields = Partial<Pick<AddressFormRecord, 'addressOne' | 'city' | 'state' | 'zipcode'>>;

/** The fields that a place fills in a form for that country. */
export async function getPlace(placeID: string, country: string, sessionToken: string): Promise<PlaceFields> {
  const { result } = await getGooglePlaceAutocompleteData<{ result?: PlaceDetails }>({ placeID, sessionToken });
  const fields: PlaceFields = {};
  for (const { types, long_name = '', short_name = '' } of result?.address_components ?? []) {
    switch (types?.[0]) {
      case 'route':
        fields.addressOne = result?.name ?? '';
        break;
      case 'locality':
        fields.city = long_name;
        break;
      case 'postal_code':
        fields.zipcode = long_name;
        break;
      case 'postal_code_suffix':
        if (fields.zipcode) fields.zipcode += `-${long_name}`;
        break;
      case 'administrative_area_level_1':
        // Nothing when the form doesn't offer it: the customer has to choose.
        fields.state = isRegionOf(country, short_name) ? short_name : '';
        break;
    }
  }
  return fields;
}
