/**
 * Creates an action creator for the older slices. Its arguments become fields of the action, named by `fields`:
 *
 *     const setErrorEvent = makeActionCreator<[errorCode: string, errorMessage: string]>(
 *       ACTIONS.SET_ERROR, 'errorCode', 'errorMessage',
 *     );
 */
export const makeActionCreator =
  <Values extends unknown[] = []>(type: string, ...fields: { [Index in keyof Values]-?: string }) =>
  (...values: Values): OlderAction => ({
    type,
    ...Object.fromEntries(fields.map((field, index) => [field, values[index]])),
  });

interface OlderAction {
  type: string;
  [field: string]: unknown;
}
