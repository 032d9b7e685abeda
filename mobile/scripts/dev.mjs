// Starts the back end, which restarts at every change, and the application with fast refresh.
import { spawn } from 'node:child_process';
import { join } from 'node:path';

const repository = join(import.meta.dirname, '../..');

const METRO_PORT = process.env.RCT_METRO_PORT ?? '8081';

const run = (command, args, folder, env) =>
  spawn(command, args, {
    cwd: join(repository, folder),
    env: { ...process.env, ...env },
    stdio: 'inherit',
  });

const processes = [
  run('node', ['--watch', '--disable-warning=ExperimentalWarning', 'server.ts'], 'backend', {
    DEV_LEVERS: '1',
    RETAILER_STAND_INS: '1',
    // The page is served by Metro, whose port is a different origin.
    WEB_ORIGINS: '*',
    WEB_BUILD: `http://localhost:${METRO_PORT}`,
  }),
  run('expo', ['start', '--web', '--port', METRO_PORT], 'mobile', {
    EXPO_OFFLINE: '1',
    EXPO_NO_DOTENV: '1',
    LARDERIX_ENVIRONMENT: 'development',
    LARDERIX_RETAILER_STAND_INS: '/sites',
    LARDERIX_API_LOCATION: `http://localhost:${process.env.PORT ?? 4000}/graphql`,
  }),
];

for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => process.exit());
process.on('exit', () => {
  for (const one of processes) one.kill();
});
for (const one of processes) one.on('exit', code => process.exit(code ?? 0));
