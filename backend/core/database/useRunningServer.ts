import { existsSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { runningServers } from './runningServers.ts';

// Loaded before a command that works on the data of a service. Without DATA_DIR, they are those of
// the server that is running.

const servers = runningServers();

function folderToUse() {
  if (process.env.DATA_DIR) return resolve(process.env.DATA_DIR);
  const [folder, ...others] = servers.map(({ dataDir }) => dataDir);
  if (folder && others.length === 0) return folder;
  const found = folder
    ? `Several servers are running: ${[folder, ...others].join(', ')}`
    : 'No server is running';
  throw new Error(`${found}. Please write DATA_DIR=<its data folder> before this command.`);
}

try {
  const folder = folderToUse();
  if (!existsSync(join(folder, 'larderix.sqlite')))
    throw new Error(`There are no data in ${folder}`);
  process.env.DATA_DIR = folder;
  const publicUrl = servers.find(({ dataDir }) => dataDir === folder)?.publicUrl;
  if (publicUrl) process.env.PUBLIC_URL ??= publicUrl;
  console.log(`\n  Using the data in ${folder}`);
} catch (error) {
  console.error((error as Error).message);
  process.exit(1);
}
