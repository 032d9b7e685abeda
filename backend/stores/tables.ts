import { db } from '../core/database.ts';

export type Store = { id: number; name: string; imageLink: string | null };

db.exec(`
  CREATE TABLE IF NOT EXISTS stores (
    id INTEGER PRIMARY KEY,
    name TEXT NOT NULL UNIQUE,
    imageLink TEXT
  );
`);
