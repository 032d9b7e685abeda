import { nativeApplicationVersion } from 'expo-application';
import Constants from 'expo-constants';

/**
 * The installed version, such as "7.12.3". In a browser, it is the version that the page was built
 * with.
 */
export const applicationVersion = nativeApplicationVersion ?? Constants.expoConfig?.version;
