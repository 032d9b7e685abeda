import type { ExpoConfig } from 'expo/config';

/**
 * Every setting of the application. Each can be set in the environment when the bundle is built;
 * an empty one switches its service off. In the browser the API lies at the page's own address.
 */
const settings = {
  environment: process.env.LARDERIX_ENVIRONMENT ?? 'production',
  apiLocation: process.env.LARDERIX_API_LOCATION ?? 'http://localhost:4000/graphql',
  bucketUrl: process.env.LARDERIX_BUCKET_URL ?? 'http://localhost:4000/static/',
  addressEchoUrl: process.env.LARDERIX_ADDRESS_ECHO_URL ?? 'http://localhost:4000/address',
  webDomainMarker: process.env.LARDERIX_WEB_DOMAIN_MARKER ?? 'larderix',
  crashReportDsn: process.env.LARDERIX_CRASH_REPORT_DSN ?? '',
  analyticsToken: process.env.LARDERIX_ANALYTICS_TOKEN ?? '',
  facebookAppId: process.env.LARDERIX_FACEBOOK_APP_ID ?? '',
  legacyCredentialPassPhrase: process.env.LARDERIX_LEGACY_CREDENTIAL_PASS_PHRASE ?? '',
};

const config: ExpoConfig = {
  name: 'Larderix',
  slug: 'larderix',
  version: '1.0.0',
  scheme: 'larderix',
  orientation: 'portrait',
  userInterfaceStyle: 'light',
  ios: { bundleIdentifier: 'com.larderix.app', usesAppleSignIn: true },
  android: { package: 'com.larderix.app' },
  web: { bundler: 'metro', output: 'single', name: 'Larderix' },
  extra: settings,
};

export default config;
