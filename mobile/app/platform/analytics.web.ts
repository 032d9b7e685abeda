import type { CreateAnalyticsClient } from './analytics.types';
import { keyValueStorage } from './keyValueStorage';

const COLLECTS_AUTOMATIC_EVENTS = true;
const USES_NATIVE_MODULE = false;

export const createAnalyticsClient: CreateAnalyticsClient = async projectToken => {
  const { Mixpanel } = await import('mixpanel-react-native');
  const client = new Mixpanel(
    projectToken,
    COLLECTS_AUTOMATIC_EVENTS,
    USES_NATIVE_MODULE,
    keyValueStorage,
  );
  await client.init();
  return client;
};
