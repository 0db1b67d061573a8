import type { AddressFormRecord } from '@/domain/basket';
import { ApiGo } from '@/services/http/ApiGo';
import { asText, listOf } from '@/services/http/responseFields';
import { isRegionOf } from '@/utilities/regions';

/** A suggested address for the typed text. */
export interface Prediction {
  place_id: string;
  description: string;
}

interface PlaceDetails {
  /** Street and house number. */
  name?: string;
  address_components?: { types?: string[]; long_name?: string; short_name?: string }[];
}

const getGooglePlaceAutocompleteData = async <Answer>(
  params: Record<string, string | boolean | undefined>,
): Promise<Answer> => (await ApiGo.get<Answer>('/gcf/googlePlaceAutocomplete', { params })).data;

export interface PlaceSearch {
  text: string;
  /** Two-letter country code. */
  country: string;
  isBillingAddress?: boolean;
  /** Use the same token for all requests of a search, including the request for the chosen place. */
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

/** Returns the form fields for a place. */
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
        // Leave the state empty if the form's country doesn't have it, so that the customer has to choose.
        fields.state = isRegionOf(country, short_name) ? short_name : '';
        break;
    }
  }
  return fields;
}
