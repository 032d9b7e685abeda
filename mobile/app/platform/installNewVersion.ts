import { Linking, Platform } from 'react-native';
import type { InstallNewVersion } from './installNewVersion.types';
import { settings } from './settings';

const storePage = Platform.OS === 'ios' ? settings.iosStorePage : settings.androidStorePage;

export const installNewVersion: InstallNewVersion = () => Linking.openURL(storePage);
