// The names of the guided tours. A tour's steps are loaded when it starts.

/** Offered to new users. */
export const SHOWCASE_PANTRY_FLOW_ONBOARDING = 'SHOWCASE_PANTRY_FLOW_ONBOARDING';
export const SHOWCASE_COOK_FLOW_ONBOARDING = 'SHOWCASE_COOK_FLOW_ONBOARDING';

/** The same tours, started from the settings. */
export const SHOWCASE_PANTRY_FLOW_SETTINGS = 'SHOWCASE_PANTRY_FLOW_SETTINGS';
export const SHOWCASE_COOK_FLOW_SETTINGS = 'SHOWCASE_COOK_FLOW_SETTINGS';

/** Points at the switch that shows what can be cooked now. */
export const SHOWCASE_COOK_NOW = 'SHOWCASE_COOK_NOW';

export type TourName =
  | typeof SHOWCASE_PANTRY_FLOW_ONBOARDING
  | typeof SHOWCASE_COOK_FLOW_ONBOARDING
  | typeof SHOWCASE_PANTRY_FLOW_SETTINGS
  | typeof SHOWCASE_COOK_FLOW_SETTINGS
  | typeof SHOWCASE_COOK_NOW;
