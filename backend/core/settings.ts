import { fileURLToPath } from 'node:url';

const { env } = process;

export const settings = {
  port: Number(env.PORT ?? 4000),
  dataDir: env.DATA_DIR ?? fileURLToPath(new URL('../data', import.meta.url)),
  /** Lets a developer send events, fail operations and read the outbox. Never on where strangers reach the server. */
  devLevers: env.DEV_LEVERS === '1',
};
