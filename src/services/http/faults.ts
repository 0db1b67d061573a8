/** Fault types in error responses of the shop API and the identity provider. */
export const FaultType = {
  AuthenticationFailedException: 'AuthenticationFailedException',
  AuthorizationHeaderMissingException: 'AuthorizationHeaderMissingException',
  BasketNotFoundException: 'BasketNotFoundException',
  ConcurrentModificationException: 'ConcurrentModificationException',
  ExpiredTokenException: 'ExpiredTokenException',
  /** The requested quantity is higher than the stock. */
  ProductItemNotAvailableException: 'ProductItemNotAvailableException',
} as const;

export enum HttpStatusCode {
  Ok = 200,
  BadRequest = 400,
  Unauthorized = 401,
  Forbidden = 403,
  NotFound = 404,
  RequestTimeout = 408,
  TooManyRequests = 429,
  ServerError = 500,
}
