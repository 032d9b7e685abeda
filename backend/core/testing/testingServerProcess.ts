import { spawn } from 'node:child_process';
import { join } from 'node:path';
import { after } from 'node:test';

type Options = {
  env?: Record<string, string>;
  /** Code that runs in the process before the server does. */
  preparation?: string;
};

/**
 * Starts a server in a process of its own, so that a test can kill it. Resolves as soon as it has
 * printed its address, or why it doesn't start.
 */
export async function startServerProcess(folder: string, { env, preparation }: Options = {}) {
  const { NODE_TEST_CONTEXT, ...ownEnv } = process.env;
  const server = spawn(
    process.execPath,
    [
      '--disable-warning=ExperimentalWarning',
      ...(preparation ? [`--import=data:text/javascript,${encodeURIComponent(preparation)}`] : []),
      join(import.meta.dirname, '../../server.ts'),
    ],
    { env: { ...ownEnv, RUN_DIR: folder, ...env, DATA_DIR: folder, PORT: '0' } },
  );
  after(() => server.kill('SIGKILL'));

  let output = '';
  const firstWords = Promise.withResolvers<void>();
  for (const stream of [server.stdout, server.stderr]) {
    stream.on('data', text => {
      output += text;
      if (/is at|Another server/.test(output)) firstWords.resolve();
    });
  }
  server.once('exit', () => firstWords.reject(new Error(`The server has ended: ${output}`)));
  await firstWords.promise;

  const [address] = output.match(/http:\S+/) ?? [];
  const ask = async (query: string, headers = {}) => {
    const response = await fetch(`${address}/graphql`, {
      method: 'POST',
      headers: { 'content-type': 'application/json', ...headers },
      body: JSON.stringify({ query }),
    });
    return response.json();
  };
  return { server, output, ask };
}
