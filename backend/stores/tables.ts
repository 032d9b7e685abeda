import { db } from '../core/database.ts';

export type Store = { id: number; name: string; imageLink: string | null };

declare module '../core/resolvers.ts' {
  interface Rows {
    StoreNode: Store;
  }
}

db.exec(`
  CREATE TABLE IF NOT EXISTS stores (
    id INTEGER PRIMARY KEY,
    name TEXT NOT NULL UNIQUE,
    imageLink TEXT
  );
`);
