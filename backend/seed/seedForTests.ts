import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

// Seeding a database takes longer than most tests. The test runner therefore calls this module
// once, and each test file begins with a copy of the data.

const folder = mkdtempSync(join(tmpdir(), 'larderix-seeds-'));

export async function globalSetup() {
  process.env.DATA_DIR = folder;
  const { assembleSchema } = await import('../core/graphql/schema.ts');
  const { seedDatabase } = await import('./index.ts');
  const { db } = await import('../core/database/database.ts');
  await assembleSchema();
  await seedDatabase();
  db.close();
  process.env.SEEDED_DATA = folder;
}

export const globalTeardown = () => rmSync(folder, { recursive: true });
