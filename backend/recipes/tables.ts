import { defineTables } from '../core/databaseUpdates.ts';

defineTables(`
  CREATE TABLE cookedRecipes (
    id INTEGER PRIMARY KEY,
    userId INTEGER NOT NULL REFERENCES users(id) ON DELETE CASCADE,
    recipeId INTEGER NOT NULL,
    confirmed INTEGER NOT NULL,
    prompted INTEGER NOT NULL,
    timeSpent INTEGER,
    recordedAt TEXT NOT NULL
  );
`);
