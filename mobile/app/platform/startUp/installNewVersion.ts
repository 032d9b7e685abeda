import { Linking, Platform } from 'react-native';
import { settings } from '../settings/settings';
import type { InstallNewVersion } from './installNewVersion.types';

const storePage = Platform.OS === 'ios' ? settings.iosStorePage : settings.androidStorePage;

export const installNewVersion: InstallNewVersion = () => Linking.openURL(storePage);
