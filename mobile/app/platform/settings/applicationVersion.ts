import { nativeApplicationVersion } from 'expo-application';
import { appConfig } from './appConfig';

/**
 * The installed version, such as "7.12.3". In a browser, it is the version that the page was built
 * with.
 */
export const applicationVersion = nativeApplicationVersion ?? appConfig.version;
