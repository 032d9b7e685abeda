import { existsSync } from 'node:fs';
import type { ExpoConfig } from 'expo/config';
import { mistakeInRelease, mistakesIn } from '../backend/core/settingMistakes.ts';
import { importedRetailerOf, STORES } from '../backend/stores/retailerList.ts';
import type { BuildSettings } from './app/platform/settings/settings.types.ts';
import { privacyManifest } from './privacyManifest.ts';

const mistakes = mistakesIn(process.env);
if (mistakes.length > 0) throw new Error(mistakes.join('\n'));

const GREEN = '#11CD86';

// Both stores register each name for one owner, so whoever publishes the application needs another
// one.
const APPLICATION_ID = process.env.LARDERIX_APPLICATION_ID ?? 'com.larderix.app';

const facebookClientToken = process.env.LARDERIX_FACEBOOK_CLIENT_TOKEN;

const standIns = process.env.LARDERIX_RETAILER_STAND_INS;

/**
 * Returns the address of a retailer's site. For trying out imports and carts, the back end has
 * stand-ins for these sites, because browsers can't control the real ones.
 */
const retailerSite = (name: string, publicAddress: string, standIn = name) =>
  process.env[`LARDERIX_${name.toUpperCase()}_SITE`] ??
  (standIns ? `${standIns}/${standIn}` : publicAddress);

const storeSites = STORES.filter(({ name }) => importedRetailerOf(name)).map(({ name, url }) => [
  name,
  retailerSite(name.toLowerCase().replace(/[^a-z]+/g, '_'), url),
]);

/**
 * Every setting of the application. Each can be set in the environment when the bundle is built;
 * an empty one switches its service off. Without `apiLocation` the back end is looked for on this
 * machine by the phone, and where the page came from by the browser; the other addresses follow it.
 */
const settings = {
  environment: process.env.LARDERIX_ENVIRONMENT ?? 'production',
  // The loggers that print, for example "larderix:error,larderix:log".
  printedLoggers: process.env.LARDERIX_PRINTED_LOGGERS ?? '',
  apiLocation: process.env.LARDERIX_API_LOCATION || undefined,
  bucketUrl: process.env.LARDERIX_BUCKET_URL,
  addressEchoUrl: process.env.LARDERIX_ADDRESS_ECHO_URL,
  websiteUrl: process.env.LARDERIX_WEBSITE_URL,
  supportEmail: process.env.LARDERIX_SUPPORT_EMAIL ?? '',
  // Part of every address of the service, including short links: the first label of its domain,
  // with a dot.
  webDomainMarker: process.env.LARDERIX_WEB_DOMAIN_MARKER ?? 'larderix.',
  crashReportDsn: process.env.LARDERIX_CRASH_REPORT_DSN ?? '',
  analyticsToken: process.env.LARDERIX_ANALYTICS_TOKEN ?? '',
  // Facebook's package needs both keys. Without the second one, it would crash the application.
  facebookAppId: (facebookClientToken && process.env.LARDERIX_FACEBOOK_APP_ID) || '',
  // A token for the test sign-in, which only works in the demonstration.
  facebookTestToken:
    process.env.LARDERIX_FACEBOOK_TEST_TOKEN ??
    (standIns && !process.env.LARDERIX_FACEBOOK_APP_ID ? 'test-token-olive' : ''),
  legacyCredentialPassPhrase: process.env.LARDERIX_LEGACY_CREDENTIAL_PASS_PHRASE ?? '',
  androidStorePage:
    process.env.LARDERIX_ANDROID_STORE_PAGE ?? `market://details?id=${APPLICATION_ID}`,
  iosStorePage: process.env.LARDERIX_IOS_STORE_PAGE ?? '',
  // The address at which Walmart counts the customers that the application sends. Without it,
  // Walmart's home page opens.
  walmartCartLink:
    process.env.LARDERIX_WALMART_CART_LINK ?? (standIns ? `${standIns}/walmart/c/1/2/3` : ''),
  retailerSites: {
    walmartCart: retailerSite('walmart_cart', 'https://www.walmart.com', 'walmart'),
    walmartStatic: retailerSite('walmart_static', 'https://i5.walmartimages.com'),
    targetTokens: retailerSite('target_tokens', 'https://www.target.com', 'target'),
    targetOrders: retailerSite('target_orders', 'https://api.target.com', 'target/api'),
    giantEagleOrders: retailerSite(
      'giant_eagle_orders',
      'https://core.shop.gianteagle.com',
      'giant_eagle',
    ),
    giantEagleSignIn: retailerSite(
      'giant_eagle_sign_in',
      'https://login.gianteagle.com',
      'giant_eagle',
    ),
    costcoOrders: retailerSite('costco_orders', 'https://ecom-api.costco.com', 'costco'),
    costcoSignIn: retailerSite('costco_sign_in', 'https://signin.costco.com', 'costco'),
  },
  storeSites: Object.fromEntries(storeSites),
  retailerKeys: {
    targetList: process.env.LARDERIX_TARGET_LIST_KEY ?? '',
    targetOrder: process.env.LARDERIX_TARGET_ORDER_KEY ?? '',
    albertsons: process.env.LARDERIX_ALBERTSONS_KEY ?? '',
    costco: process.env.LARDERIX_COSTCO_CLIENT ?? '',
  },
} satisfies BuildSettings;

type Plugin = [name: string, options: object];

const facebookLogin: Plugin = [
  'react-native-fbsdk-next',
  {
    appID: settings.facebookAppId,
    clientToken: facebookClientToken,
    displayName: 'Larderix',
    scheme: `fb${settings.facebookAppId}`,
    // Facebook's package is only used for signing in, not for tracking.
    isAutoInitEnabled: false,
    autoLogAppEventsEnabled: false,
    advertiserIDCollectionEnabled: false,
    iosUserTrackingPermission: false,
  },
];

const receiveSharedText: Plugin = [
  'expo-sharing',
  {
    android: { enabled: true, singleShareMimeTypes: ['text/plain'] },
    ios: { enabled: true, activationRule: { supportsText: true, supportsWebUrlWithMaxCount: 1 } },
  },
];

const pictures: Plugin = [
  'expo-image-picker',
  {
    cameraPermission:
      'Larderix scans barcodes, receipts and recipes, and takes pictures of your food and of you.',
    photosPermission:
      'Larderix reads the receipts and recipes that you choose, and shows your pictures of food and of you.',
    microphonePermission: false,
  },
];

const pushMessages: Plugin = [
  'expo-notifications',
  {
    icon: './assets/images/notification-icon@3x.png',
    color: GREEN,
    defaultChannel: 'default',
  },
];

const splashScreen: Plugin = [
  'expo-splash-screen',
  { image: './assets/images/app-icon@3x.png', imageWidth: 200, backgroundColor: GREEN },
];

// This plugin also keeps the stored secrets out of backups, because only this phone's key can
// decrypt them.
const secureStorage: Plugin = ['expo-secure-store', { faceIDPermission: false }];

// Downloaded scripts have all rights of the application, so only signed ones are accepted.
const updatesUrl = process.env.LARDERIX_UPDATES_URL;
const updatesCertificate = process.env.LARDERIX_UPDATES_CERTIFICATE;
const scriptUpdates = updatesUrl &&
  updatesCertificate && {
    url: updatesUrl,
    codeSigningCertificate: updatesCertificate,
    codeSigningMetadata: { keyid: 'main', alg: 'rsa-v1_5-sha256' as const },
  };

// Packages request these permissions, but the application doesn't use them.
const UNUSED_PERMISSIONS = [
  'android.permission.SYSTEM_ALERT_WINDOW',
  'android.permission.ACCESS_ADSERVICES_AD_ID',
  'android.permission.ACCESS_ADSERVICES_ATTRIBUTION',
  'android.permission.ACCESS_ADSERVICES_CUSTOM_AUDIENCE',
  'com.google.android.gms.permission.AD_ID',
  'android.permission.ACCESS_WIFI_STATE',
  // The system's own picker gives access to the chosen picture.
  'android.permission.READ_EXTERNAL_STORAGE',
];

// The phone opens the service's links in the application instead of the browser.
const website = settings.websiteUrl ?? settings.apiLocation;
const linkHost = website?.startsWith('https:') && new URL(website).host;
const linkFilter = {
  action: 'VIEW',
  autoVerify: true,
  data: [{ scheme: 'https', host: linkHost, pathPrefix: '/links/' }],
  category: ['BROWSABLE', 'DEFAULT'],
};

// Firebase's file, which push messages to Android phones need.
const googleServicesFile = process.env.LARDERIX_GOOGLE_SERVICES_FILE ?? '';

// The stores accept each number only once.
const BUILD_NUMBER = process.env.LARDERIX_BUILD_NUMBER ?? '1';

const config: ExpoConfig = {
  name: 'Larderix',
  slug: 'larderix',
  version: process.env.LARDERIX_VERSION ?? '1.0.0',
  scheme: 'larderix',
  icon: './assets/images/app-icon@3x.png',
  orientation: 'portrait',
  userInterfaceStyle: 'light',
  ios: {
    bundleIdentifier: APPLICATION_ID,
    buildNumber: BUILD_NUMBER,
    // The team that signs the application. Its key is in the keychain of the machine that builds.
    appleTeamId: process.env.LARDERIX_APPLE_TEAM,
    usesAppleSignIn: true,
    // Only HTTPS, and standard encryption of stored passwords. Otherwise, Apple asks about each
    // upload.
    config: { usesNonExemptEncryption: false },
    infoPlist: {
      // In the retailers' and recipes' web pages, a long press offers to save a picture.
      NSPhotoLibraryAddUsageDescription:
        'Larderix saves the pictures that you choose on web pages.',
    },
    associatedDomains: linkHost ? [`applinks:${linkHost}`] : undefined,
    privacyManifests: privacyManifest({
      analytics: !!settings.analyticsToken,
      crashReports: !!settings.crashReportDsn,
    }),
  },
  android: {
    package: APPLICATION_ID,
    versionCode: Number(BUILD_NUMBER),
    adaptiveIcon: {
      foregroundImage: './assets/images/app-icon@3x.png',
      backgroundColor: GREEN,
    },
    blockedPermissions: UNUSED_PERMISSIONS,
    // All important data are on the server, and the backup of one phone must not be used as a
    // second one.
    allowBackup: false,
    googleServicesFile: existsSync(googleServicesFile) ? googleServicesFile : undefined,
    intentFilters: linkHost ? [linkFilter] : [],
  },
  web: {
    bundler: 'metro',
    output: 'single',
    name: 'Larderix',
    favicon: './assets/images/logo@3x.png',
  },
  updates: scriptUpdates || undefined,
  runtimeVersion: { policy: 'appVersion' },
  plugins: [
    ['./plugins/iosProject', { mistakeInRelease: mistakeInRelease(process.env, 'iOS') }],
    './plugins/iosShareExtension',
    receiveSharedText,
    pictures,
    pushMessages,
    splashScreen,
    secureStorage,
    'expo-background-task',
    ['./plugins/androidProject', { mistakeInRelease: mistakeInRelease(process.env, 'Android') }],
    settings.facebookAppId ? facebookLogin : './plugins/withoutFacebook',
  ],
  // Code that several lazily loaded files share gets a file of its own, so that it isn't loaded at
  // the start.
  experiments: { chunking: { mode: 'granular' } },
  extra: settings,
};

export default config;
