// The guided tours by name: their steps are loaded when one starts.

/** The first ones, which a new user is offered. */
export const SHOWCASE_PANTRY_FLOW_ONBOARDING = 'SHOWCASE_PANTRY_FLOW_ONBOARDING';
export const SHOWCASE_COOK_FLOW_ONBOARDING = 'SHOWCASE_COOK_FLOW_ONBOARDING';

/** The same ones again, for who asks for them. */
export const SHOWCASE_PANTRY_FLOW_SETTINGS = 'SHOWCASE_PANTRY_FLOW_SETTINGS';
export const SHOWCASE_COOK_FLOW_SETTINGS = 'SHOWCASE_COOK_FLOW_SETTINGS';

/** Points at the one switch that finds what can be cooked. */
export const SHOWCASE_COOK_NOW = 'SHOWCASE_COOK_NOW';

export type TourName =
  | typeof SHOWCASE_PANTRY_FLOW_ONBOARDING
  | typeof SHOWCASE_COOK_FLOW_ONBOARDING
  | typeof SHOWCASE_PANTRY_FLOW_SETTINGS
  | typeof SHOWCASE_COOK_FLOW_SETTINGS
  | typeof SHOWCASE_COOK_NOW;
