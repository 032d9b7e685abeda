import type { BuildSettings } from './settings.types';

/** What `app.config.ts` contained when the application was built. */
export type AppConfig = { version: string; extra: BuildSettings };
