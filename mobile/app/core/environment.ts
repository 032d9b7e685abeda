import { settings } from '../platform/settings';

export const environment = {
  isProd: () => settings.environment === 'production',
  isDev: () => settings.environment === 'development',
  isTest: () => settings.environment === 'testing',
};
