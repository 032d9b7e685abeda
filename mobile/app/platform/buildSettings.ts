import Constants from 'expo-constants';
import type { BuildSettings, Settings } from './settings.types';

const buildSettings = Constants.expoConfig?.extra as BuildSettings;

export const settingsFor = (backEnd: string): Settings => ({
  ...buildSettings,
  apiLocation: buildSettings.apiLocation ?? `${backEnd}/graphql`,
  bucketUrl: buildSettings.bucketUrl ?? `${backEnd}/static/`,
  addressEchoUrl: buildSettings.addressEchoUrl ?? `${backEnd}/address`,
  websiteUrl: buildSettings.websiteUrl ?? backEnd,
});
