import { readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { addRow, one, run, transaction } from '../core/database/database.ts';
import { assembleSchema } from '../core/graphql/schema.ts';
import { now } from '../messages/clock.ts';
import { KINDS } from './kinds.ts';

// Sends a text to everybody who wants to hear of news. Its first line is the subject, and an empty
// line begins a new paragraph:
//   npm run news -w backend -- news.txt

/**
 * Queues the text for all who want it, and returns their number. The same text is only sent once.
 */
export const queueNews = (written: string) =>
  transaction(() => {
    const [subject = '', ...lines] = written.trim().split('\n');
    const text = lines.join('\n').trim();
    if (!subject || !text) throw new Error('The file needs a subject and a text below it');
    if (one`SELECT 1 FROM news WHERE subject = ${subject} AND text = ${text}`) {
      throw new Error('This text has been sent already');
    }
    const id = addRow('news', { subject, text, recordedAt: new Date().toISOString() });
    return run`
      INSERT INTO messages (userId, kind, occasion, dueAt, nextTryAt)
      SELECT users.id, 'NEWS_MAIL', ${String(id)}, ${now()}, ${now()}
      FROM users JOIN notificationPreferences USING (id)
      WHERE ${KINDS.NEWS_MAIL.isWanted} AND isRegistered AND email NOT NULL`;
  });

if (import.meta.main) {
  const [file = ''] = process.argv.slice(2);
  try {
    await assembleSchema();
    const people = queueNews(readFileSync(resolve(process.env.INIT_CWD ?? '.', file), 'utf8'));
    console.log(`The server sends it to ${people} people, to nobody at night.`);
  } catch (error) {
    console.error((error as Error).message);
    process.exitCode = 1;
  }
}
