/**
 * A creator whose actions reach one filter slice only: its name follows the type directly, so that
 * two screens that filter different lists never disturb each other.
 */
export const forFilterSlice =
  <Payload>(baseType: string, defaultSlice = '') =>
  (payload: Payload, slice = defaultSlice) => ({ type: baseType + slice, payload });
