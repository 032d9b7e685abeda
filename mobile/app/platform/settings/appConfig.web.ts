import type { AppConfig } from './appConfig.types';

// The build writes the configuration here. `expo-constants` also reads it from here,
// but is slow to start.
export const appConfig: AppConfig = JSON.parse(process.env.APP_MANIFEST as string);
