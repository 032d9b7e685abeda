import type { ExpoConfig } from 'expo/config';

/**
 * Every setting of the application. Each can be set in the environment when the bundle is built;
 * an empty one switches its service off. The back end's addresses, when not set, are those of this
 * machine on the phone and of the page itself in the browser.
 */
const settings = {
  environment: process.env.LARDERIX_ENVIRONMENT ?? 'production',
  // The loggers that print, for example "larderix:error,larderix:log".
  printedLoggers: process.env.LARDERIX_PRINTED_LOGGERS ?? '',
  apiLocation: process.env.LARDERIX_API_LOCATION,
  bucketUrl: process.env.LARDERIX_BUCKET_URL,
  addressEchoUrl: process.env.LARDERIX_ADDRESS_ECHO_URL,
  websiteUrl: process.env.LARDERIX_WEBSITE_URL,
  supportEmail: process.env.LARDERIX_SUPPORT_EMAIL ?? 'support@larderix.com',
  // In every address of the service, also the short ones: the first label of its domain and a dot.
  webDomainMarker: process.env.LARDERIX_WEB_DOMAIN_MARKER ?? 'larderix.',
  crashReportDsn: process.env.LARDERIX_CRASH_REPORT_DSN ?? '',
  analyticsToken: process.env.LARDERIX_ANALYTICS_TOKEN ?? '',
  facebookAppId: process.env.LARDERIX_FACEBOOK_APP_ID ?? '',
  // Only a back end without Facebook's keys accepts it; builds that have an id of their own go without.
  facebookTestToken:
    process.env.LARDERIX_FACEBOOK_TEST_TOKEN ??
    (process.env.LARDERIX_FACEBOOK_APP_ID ? '' : 'test-token-olive'),
  legacyCredentialPassPhrase: process.env.LARDERIX_LEGACY_CREDENTIAL_PASS_PHRASE ?? '',
  androidStorePage:
    process.env.LARDERIX_ANDROID_STORE_PAGE ?? 'market://details?id=com.larderix.app',
  iosStorePage: process.env.LARDERIX_IOS_STORE_PAGE ?? '',
};

const facebookLogin: [string, object] = [
  'react-native-fbsdk-next',
  {
    appID: settings.facebookAppId,
    clientToken: process.env.LARDERIX_FACEBOOK_CLIENT_TOKEN,
    displayName: 'Larderix',
    scheme: `fb${settings.facebookAppId}`,
  },
];

const receiveSharedText: [string, object] = [
  'expo-sharing',
  {
    android: { enabled: true, singleShareMimeTypes: ['text/plain'] },
    ios: { enabled: true, activationRule: { supportsText: true, supportsWebUrlWithMaxCount: 1 } },
  },
];

// The phone hands the service's own links to the application instead of the browser.
const linkHost = settings.websiteUrl && new URL(settings.websiteUrl).host;
const linkFilter = {
  action: 'VIEW',
  autoVerify: true,
  data: [{ scheme: 'https', host: linkHost, pathPrefix: '/links/' }],
  category: ['BROWSABLE', 'DEFAULT'],
};

const config: ExpoConfig = {
  name: 'Larderix',
  slug: 'larderix',
  version: '1.0.0',
  scheme: 'larderix',
  icon: './assets/images/app-icon@3x.png',
  orientation: 'portrait',
  userInterfaceStyle: 'light',
  ios: {
    bundleIdentifier: 'com.larderix.app',
    usesAppleSignIn: true,
    associatedDomains: linkHost ? [`applinks:${linkHost}`] : [],
  },
  android: {
    package: 'com.larderix.app',
    adaptiveIcon: {
      foregroundImage: './assets/images/app-icon@3x.png',
      backgroundColor: '#11CD86',
    },
    intentFilters: linkHost ? [linkFilter] : [],
  },
  web: {
    bundler: 'metro',
    output: 'single',
    name: 'Larderix',
    favicon: './assets/images/logo@3x.png',
  },
  plugins: [receiveSharedText, ...(settings.facebookAppId ? [facebookLogin] : [])],
  // What several late files share comes in a file of its own, not with the start.
  experiments: { chunking: { mode: 'granular' } },
  extra: settings,
};

export default config;
