import { nativeApplicationVersion } from 'expo-application';
import Constants from 'expo-constants';

/** As installed, for example "7.12.3"; a page has only the version that it was built with. */
export const applicationVersion = nativeApplicationVersion ?? Constants.expoConfig?.version;
