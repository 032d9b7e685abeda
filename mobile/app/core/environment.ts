import { settings } from '../platform/settings/settings';

export const environment = {
  isProd: () => settings.environment === 'production',
  isDev: () => settings.environment === 'development',
  isTest: () => settings.environment === 'testing',
};
