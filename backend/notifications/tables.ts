import { defineTables } from '../core/database/databaseUpdates.ts';
import type { Stored } from '../core/database/tables.d.ts';

/** A text about the application that whoever runs the service has sent to its users. */
export type News = Stored['news'];

defineTables(`
  CREATE TABLE news (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    subject TEXT NOT NULL,
    text TEXT NOT NULL,
    recordedAt TEXT NOT NULL,
    UNIQUE (subject, text)
  );
  -- Until when messages that belong to an hour have been queued.
  CREATE TABLE queuedHours (id INTEGER PRIMARY KEY CHECK (id = 1), until INTEGER NOT NULL);
`);
