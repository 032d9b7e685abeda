/**
 * Returns an action creator for one filter slice. The slice's name is appended to the action type,
 * so that two screens with different lists never change each other's filters.
 */
export const forFilterSlice =
  <Payload>(baseType: string, defaultSlice = '') =>
  (payload: Payload, slice = defaultSlice) => ({ type: baseType + slice, payload });
