import { defineTables } from '../core/databaseUpdates.ts';

/** `answerList` is a JSON list. */
export type QuestionAnswer = { id: number; answerList: string };

declare module '../core/resolvers.ts' {
  interface Rows {
    QuestionNode: QuestionAnswer;
  }
}

defineTables(`
  CREATE TABLE questionAnswers (
    id INTEGER PRIMARY KEY,
    userId INTEGER NOT NULL REFERENCES users(id) ON DELETE CASCADE,
    question TEXT NOT NULL,
    answerList TEXT NOT NULL,
    UNIQUE (userId, question)
  );
`);
