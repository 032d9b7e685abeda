import '../accounts/tables.ts';
import { defineTables } from '../core/database/databaseUpdates.ts';
import type { Stored } from '../core/database/tables.d.ts';
import type { PushKind } from '../schema/words.ts';

export type MailKind =
  | 'EXPIRING_MAIL'
  | 'NEW_PURCHASES_MAIL'
  | 'STORE_SIGN_IN_MAIL'
  | 'DINNER_IDEAS_MAIL'
  | 'TIP_MAIL'
  | 'NEWS_MAIL';

export type MessageKind = PushKind | MailKind;

export type Message = Stored['messages'] & { kind: MessageKind };

defineTables(`
  -- What users are told by mail or push message. The texts are written when a message is sent.
  CREATE TABLE messages (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL REFERENCES users(id) ON DELETE CASCADE,
    kind TEXT NOT NULL,
    -- The day, order or recipe that it is about. Nobody is told twice of the same.
    occasion TEXT NOT NULL,
    dueAt INTEGER NOT NULL,
    -- NULL while it is being sent, and afterwards.
    nextTryAt INTEGER,
    tries INTEGER NOT NULL DEFAULT 0,
    sentAt INTEGER,
    openedAt INTEGER,
    UNIQUE (userId, kind, occasion)
  );
  CREATE INDEX messagesToSend ON messages (nextTryAt, kind) WHERE nextTryAt NOT NULL;
`);
