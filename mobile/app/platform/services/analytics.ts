import type { Mixpanel } from 'mixpanel-react-native';
import { Platform } from 'react-native';
import { keyValueStorage } from '../storage/keyValueStorage';

export type AnalyticsClient = Mixpanel;

const COLLECTS_AUTOMATIC_EVENTS = true;
const USES_NATIVE_MODULE = false;

/** Loads the code of the analytics service, so builds without analytics never load it. */
export async function createAnalyticsClient(projectToken: string): Promise<AnalyticsClient> {
  const { Mixpanel } = await import('mixpanel-react-native');
  const client =
    Platform.OS === 'web'
      ? new Mixpanel(projectToken, COLLECTS_AUTOMATIC_EVENTS, USES_NATIVE_MODULE, keyValueStorage)
      : new Mixpanel(projectToken, COLLECTS_AUTOMATIC_EVENTS);
  await client.init();
  return client;
}
