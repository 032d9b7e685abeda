import { defineTables } from '../core/databaseUpdates.ts';

export type Store = { id: number; name: string; imageLink: string | null };

declare module '../core/resolvers.ts' {
  interface Rows {
    StoreNode: Store;
  }
}

defineTables(`
  CREATE TABLE stores (
    id INTEGER PRIMARY KEY,
    name TEXT NOT NULL UNIQUE,
    imageLink TEXT
  );
`);
