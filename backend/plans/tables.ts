import { db } from '../core/database.ts';

db.exec(`
  CREATE TABLE IF NOT EXISTS questionAnswers (
    id INTEGER PRIMARY KEY,
    userId INTEGER NOT NULL REFERENCES users(id) ON DELETE CASCADE,
    question TEXT NOT NULL,
    answerList TEXT NOT NULL,
    UNIQUE (userId, question)
  );
`);
