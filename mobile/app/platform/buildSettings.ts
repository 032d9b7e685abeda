import Constants from 'expo-constants';
import type { BuildSettings, Settings } from './settings.types';

const buildSettings = Constants.expoConfig?.extra as BuildSettings;

export function settingsFor(nearestBackEnd: string): Settings {
  const { apiLocation = `${nearestBackEnd}/graphql` } = buildSettings;
  const backEnd = apiLocation.replace('/graphql', '');
  return {
    ...buildSettings,
    apiLocation,
    bucketUrl: buildSettings.bucketUrl ?? `${backEnd}/static/`,
    addressEchoUrl: buildSettings.addressEchoUrl ?? `${backEnd}/address`,
    websiteUrl: buildSettings.websiteUrl ?? backEnd,
  };
}
