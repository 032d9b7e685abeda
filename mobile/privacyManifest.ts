import type { ExpoConfig } from 'expo/config';
import { dataCollectedWith, type Services } from '../backend/schema/collectedData.ts';

type PrivacyManifest = NonNullable<NonNullable<ExpoConfig['ios']>['privacyManifests']>;

/**
 * Why the packages use functions that could also recognise a device. Apple refuses applications
 * that don't say so. The codes are explained in its documentation of "required reason API".
 */
const REASONS = {
  FileTimestamp: ['C617.1', '0A2A.1', '3B52.1'],
  UserDefaults: ['CA92.1', '1C8F.1'],
  SystemBootTime: ['35F9.1'],
  DiskSpace: ['E174.1', '85F4.1'],
};

const withoutSpaces = (name: string) => name.replaceAll(' ', '');

/** Tells Apple which data leave the phone, and for what. Nothing is used for tracking. */
export const privacyManifest = (has: Services): PrivacyManifest => ({
  NSPrivacyTracking: false,
  NSPrivacyTrackingDomains: [],
  NSPrivacyCollectedDataTypes: dataCollectedWith(has).map(({ apple: [, type], purposes }) => ({
    NSPrivacyCollectedDataType: `NSPrivacyCollectedDataType${withoutSpaces(type)}`,
    NSPrivacyCollectedDataTypeLinked: true,
    NSPrivacyCollectedDataTypeTracking: false,
    NSPrivacyCollectedDataTypePurposes: purposes.map(
      purpose => `NSPrivacyCollectedDataTypePurpose${withoutSpaces(purpose)}`,
    ),
  })),
  NSPrivacyAccessedAPITypes: Object.entries(REASONS).map(([type, reasons]) => ({
    NSPrivacyAccessedAPIType: `NSPrivacyAccessedAPICategory${type}`,
    NSPrivacyAccessedAPITypeReasons: reasons,
  })),
});
