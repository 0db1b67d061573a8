import type { AddressFormRecord } from '@/domain/basket';
import { ApiGo } from '@/services/http/ApiGo';
import { asText, listOf } from '@/services/http/responseFields';
import { isRegionOf } from '@/utilities/regions';

/** A suggested address for the typed text. */
export interface Prediction {
  place_id: string;
  description: string;
}

/** Any part of an address can be missing. */
interface PlaceDetails {
  /** Street and house number, or only the street if the service doesn't know the number. */
  name?: string;
  address_components?: { types?: string[]; long_name?: string; short_name?: string }[];
}

const getGooglePlaceAutocompleteData = async <Answer>(
  params: Record<string, string | boolean | undefined>,
  requiredField?: string,
): Promise<Answer> => (await ApiGo.get<Answer>('/gcf/googlePlaceAutocomplete', { params, requiredField })).data;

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

/** Returns the form fields for a suggested address. Fields that the service doesn't know are empty. */
export async function getPlace(
  { place_id: placeID, description }: Prediction,
  country: string,
  sessionToken: string,
): Promise<Required<PlaceFields>> {
  const params = { placeID, sessionToken };
  const { result } = await getGooglePlaceAutocompleteData<{ result: PlaceDetails }>(params, 'result');
  const find = (type: string) => result.address_components?.find(({ types }) => types?.includes(type));
  const nameOf = (type: string) => find(type)?.long_name ?? '';
  // The details can lack the house number. In this case, take street and number from the suggestion's text.
  const street = (nameOf('street_number') && result.name) || (description.split(',')[0] ?? '');
  const [code, suffix] = [nameOf('postal_code'), nameOf('postal_code_suffix')];
  const region = find('administrative_area_level_1')?.short_name ?? '';
  return {
    addressOne: nameOf('route') && street,
    // Boroughs such as Brooklyn aren't a locality.
    city: nameOf('locality') || nameOf('sublocality_level_1'),
    zipcode: code && suffix ? `${code}-${suffix}` : code,
    // Leave the state empty if the form's country doesn't have it, so that the customer has to choose.
    state: isRegionOf(country, region) ? region : '',
  };
}
