import type { CreateAnalyticsClient } from './analytics.types';

const COLLECTS_AUTOMATIC_EVENTS = true;

export const createAnalyticsClient: CreateAnalyticsClient = async projectToken => {
  const { Mixpanel } = await import('mixpanel-react-native');
  const client = new Mixpanel(projectToken, COLLECTS_AUTOMATIC_EVENTS);
  await client.init();
  return client;
};
