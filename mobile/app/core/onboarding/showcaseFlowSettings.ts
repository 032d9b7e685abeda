/** The steps of the pantry's guided tour; it has none yet. */
export const SHOWCASE_PANTRY_FLOW_SETTINGS: object[] = [];
