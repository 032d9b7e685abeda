import { basename } from 'node:path';
import { releaseReserve } from '../diskSpace.ts';
import { lockData } from './dataLock.ts';

// The server imports this before everything else, because modules bring the tables up to date as
// soon as they are loaded. A second server must not do that while the first one is running.
if (basename(process.argv[1] ?? '') === 'server.ts') {
  try {
    releaseReserve();
    lockData();
  } catch (error) {
    console.error((error as Error).message);
    process.exit(1);
  }
}
