import type { ExpoConfig } from 'expo/config';

type PrivacyManifest = NonNullable<NonNullable<ExpoConfig['ios']>['privacyManifests']>;

/** What the back end stores about its users. Each type must also be named in the store's form. */
const FOR_THE_APPLICATION = [
  'Name',
  'EmailAddress',
  'PhysicalAddress',
  // Allergies and diets
  'Health',
  'PhotosorVideos',
  'OtherUserContent',
  'UserID',
  'DeviceID',
  'PurchaseHistory',
];

const collected = (purpose: string) => (type: string) => ({
  NSPrivacyCollectedDataType: `NSPrivacyCollectedDataType${type}`,
  NSPrivacyCollectedDataTypeLinked: true,
  NSPrivacyCollectedDataTypeTracking: false,
  NSPrivacyCollectedDataTypePurposes: [`NSPrivacyCollectedDataTypePurpose${purpose}`],
});

/**
 * Why the packages use functions that could also recognise a device. Apple refuses applications that
 * don't say so. The codes are explained in its documentation of "required reason API".
 */
const REASONS = {
  FileTimestamp: ['C617.1', '0A2A.1', '3B52.1'],
  UserDefaults: ['CA92.1', '1C8F.1'],
  SystemBootTime: ['35F9.1'],
  DiskSpace: ['E174.1', '85F4.1'],
};

/** Tells Apple which data leave the phone, and for what. Nothing is used for tracking. */
export const privacyManifest = (has: {
  analytics: boolean;
  crashReports: boolean;
}): PrivacyManifest => ({
  NSPrivacyTracking: false,
  NSPrivacyTrackingDomains: [],
  NSPrivacyCollectedDataTypes: [
    ...FOR_THE_APPLICATION.map(collected('AppFunctionality')),
    ...(has.analytics ? ['ProductInteraction'].map(collected('Analytics')) : []),
    ...(has.crashReports ? ['CrashData'].map(collected('AppFunctionality')) : []),
  ],
  NSPrivacyAccessedAPITypes: Object.entries(REASONS).map(([type, reasons]) => ({
    NSPrivacyAccessedAPIType: `NSPrivacyAccessedAPICategory${type}`,
    NSPrivacyAccessedAPITypeReasons: reasons,
  })),
});
