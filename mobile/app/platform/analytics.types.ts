import type { Mixpanel } from 'mixpanel-react-native';

export type AnalyticsClient = Pick<
  Mixpanel,
  'track' | 'identify' | 'getPeople' | 'getDistinctId' | 'alias'
>;

/** The service's code is fetched by this call: without analytics it is never loaded. */
export type CreateAnalyticsClient = (projectToken: string) => Promise<AnalyticsClient>;
