import Constants from 'expo-constants';
import type { AppConfig } from './appConfig.types';

export const appConfig = Constants.expoConfig as unknown as AppConfig;
