import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';

const { env } = process;

/** Every test file runs in a process of its own, and so gets a new database of its own. */
function dataDirOfTest() {
  const folder = mkdtempSync(join(tmpdir(), 'larderix-test-'));
  process.on('exit', () => rmSync(folder, { recursive: true, force: true }));
  return folder;
}

const isTest = env.NODE_TEST_CONTEXT !== undefined;

export const settings = {
  port: Number(env.PORT ?? 4000),
  /**
   * Only this machine reaches the server. `0.0.0.0` opens it to everyone in the network, who then know the
   * accounts of a new database: give those a password of your own first.
   */
  listenHost: env.LISTEN_HOST ?? '127.0.0.1',
  dataDir: isTest
    ? dataDirOfTest()
    : (env.DATA_DIR ?? fileURLToPath(new URL('../data', import.meta.url))),
  /** Other web sites whose pages may ask this server, divided by commas; "*" stands for all. */
  webOrigins: env.WEB_ORIGINS?.split(',') ?? [],
  /** The browser's build of the application. */
  webBuild: env.WEB_BUILD ?? fileURLToPath(new URL('../../mobile/dist', import.meta.url)),
  /** Lets a developer send events, fail operations and read the mails. Never on where strangers reach the server. */
  devLevers: env.DEV_LEVERS === '1',
  /** Serves web sites that stand in for the retailers'; the application must be built for them too. */
  retailerStandIns: env.RETAILER_STAND_INS === '1',
  /** What the people of a new database sign in with. */
  seedPassword: env.SEED_PASSWORD ?? 'larder123',
  /** Without its keys a network's sign-in accepts the test identities alone. */
  appleClientId: env.APPLE_CLIENT_ID,
  facebookAppId: env.FACEBOOK_APP_ID,
  facebookAppSecret: env.FACEBOOK_APP_SECRET,
};
