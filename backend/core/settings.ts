import { cpSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { refuseMistakesIn } from './settingMistakes.ts';

/** An empty text is as good as none, except where it switches something off. */
const env: NodeJS.ProcessEnv = Object.fromEntries(
  Object.entries(process.env).filter(([name, value]) => value || name === 'OPEN_FOOD_FACTS_URL'),
);

/** Each test file runs in a process of its own, and gets its own copy of the seeded database. */
function dataDirOfTest() {
  const folder = mkdtempSync(join(tmpdir(), 'larderix-test-'));
  if (env.SEEDED_DATA) cpSync(env.SEEDED_DATA, folder, { recursive: true });
  process.on('exit', () => rmSync(folder, { recursive: true, force: true }));
  return folder;
}

const isTest = env.NODE_TEST_CONTEXT !== undefined;

/** `DEMO=0` starts a service for real households, with data of its own. */
const isDemo = env.DEMO !== '0';

/** An update starts the new version once on a copy of the data. It mustn't send anything. */
const isTrial = env.TRIAL === '1';

const pathOf = (path: string) => fileURLToPath(new URL(path, import.meta.url));

refuseMistakesIn(env);

export const settings = {
  port: Number(env.PORT ?? 4000),
  /**
   * By default only this machine can reach the server; `0.0.0.0` opens it to everyone in the
   * network. Set SEED_PASSWORD before the first start then, because anybody can know the seeded
   * accounts and their default password.
   */
  listenHost: env.LISTEN_HOST ?? '127.0.0.1',
  /**
   * The address under which people reach the service, such as "https://larder.example.com". All
   * links, pictures and uploads use it. By default, each request's own address is taken, which is
   * wrong behind a proxy that ends HTTPS.
   */
  publicUrl: env.PUBLIC_URL && new URL(env.PUBLIC_URL).origin,
  /**
   * Addresses of proxies in front of this server, separated by commas. Only their
   * `X-Forwarded-For` tells who is calling.
   */
  trustedProxies: env.TRUSTED_PROXIES?.split(',').map(address => address.trim()) ?? [],
  isDemo,
  isTrial,
  /**
   * New users set up their pantry by connecting their stores, instead of choosing what they have.
   */
  beginsWithStores: env.BEGIN_WITH_STORES === '1',
  dataDir: isTest ? dataDirOfTest() : (env.DATA_DIR ?? pathOf(isDemo ? '../data' : '../data-live')),
  /**
   * The oldest version of the application that may still be used, also in browsers. Older ones only
   * show that there is an update.
   */
  minVersion: Number(env.MIN_VERSION ?? 0),
  /**
   * Origins of other web sites whose pages may send requests to this server, separated by commas;
   * "*" allows all.
   */
  webOrigins: env.WEB_ORIGINS?.split(',') ?? [],
  /**
   * The folder with the application's build for browsers, or the address of another server that has
   * it.
   */
  webBuild: env.WEB_BUILD ?? pathOf('../../mobile/dist'),
  /**
   * Lets developers send events, make operations fail and read the mails. Never switch it on where
   * strangers can reach the server.
   */
  devLevers: env.DEV_LEVERS === '1',
  /**
   * Serves web sites that replace those of the retailers. The application must also be built to use
   * them.
   */
  retailerStandIns: env.RETAILER_STAND_INS === '1',
  /**
   * Where barcodes of unknown packages are looked up. An empty text switches it off: then only what
   * the household has described itself is known.
   */
  openFoodFactsUrl: env.OPEN_FOOD_FACTS_URL ?? (isTest ? '' : 'https://world.openfoodfacts.org'),
  /** The password of all users of a new database. */
  seedPassword: env.SEED_PASSWORD ?? 'larder123',
  /**
   * The mail server, such as "smtps://name:password@mail.example.com". Without one, mails are
   * stored in the outbox.
   */
  smtpUrl: isTrial ? undefined : env.SMTP_URL,
  mailSender:
    env.MAIL_SENDER ??
    `Larderix <no-reply@${env.PUBLIC_URL ? new URL(env.PUBLIC_URL).hostname : 'larderix.example'}>`,
  /**
   * Who is mailed what users report, such as an offensive review. Both stores expect
   * somebody to look at it.
   */
  reportsTo: env.REPORTS_TO,
  /**
   * The file with the key of the Firebase service account that sends push messages to Android
   * phones. Without one, they are stored in the outbox.
   */
  firebaseAccount: isTrial ? undefined : env.FIREBASE_ACCOUNT,
  firebaseUrl: env.FIREBASE_URL ?? 'https://fcm.googleapis.com',
  /**
   * The file with Apple's key ("AuthKey_….p8"), and its id. `appleTeamId` is needed, too. The
   * key sends push messages to iPhones, which are otherwise stored in the outbox, and tells
   * Apple of deleted accounts.
   */
  appleKey: isTrial ? undefined : env.APPLE_KEY,
  appleKeyId: env.APPLE_KEY_ID,
  /**
   * Applications that Xcode has installed, and not TestFlight or the store, need
   * "https://api.sandbox.push.apple.com".
   */
  applePushUrl: env.APPLE_PUSH_URL ?? 'https://api.push.apple.com',
  /**
   * The name by which both stores and both push services know the application. Each has one owner.
   */
  applicationId: env.LARDERIX_APPLICATION_ID ?? 'com.larderix.app',
  /**
   * The phone applications that open the service's links, instead of the browser. Android's is
   * given by the SHA-256 fingerprint of the key that signs it, as Google Play shows it; several are
   * separated by commas. Apple's is given by the id of the team.
   */
  androidFingerprints: env.ANDROID_FINGERPRINTS?.split(',').map(text => text.trim()) ?? [],
  appleTeamId: env.APPLE_TEAM_ID,
  /**
   * The folder with "terms-of-use.html", and with "privacy-policy.html" if that should say more
   * than the supplied page. Both stores ask for the latter.
   */
  legalPages: env.LEGAL_PAGES,
  /** Where people write to, also with questions about their data. */
  supportEmail: env.LARDERIX_SUPPORT_EMAIL ?? 'whoever runs this service',
  /** The supplied privacy page depends on these settings of the application. */
  hasAnalytics: !!env.LARDERIX_ANALYTICS_TOKEN,
  hasCrashReports: !!env.LARDERIX_CRASH_REPORT_DSN,
  /**
   * Without these keys, nobody can sign in with Facebook, and the demonstration has test identities
   * for both networks. For Apple, the id of the application is enough.
   */
  appleClientId: env.APPLE_CLIENT_ID,
  appleSignInUrl: 'https://appleid.apple.com',
  facebookAppId: env.FACEBOOK_APP_ID,
  facebookAppSecret: env.FACEBOOK_APP_SECRET,
};
