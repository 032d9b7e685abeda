import '../accounts/tables.ts';
import { defineTables } from '../core/database/databaseUpdates.ts';

defineTables(`
  CREATE TABLE ratings (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL REFERENCES users(id) ON DELETE CASCADE,
    subjectType TEXT NOT NULL,
    subjectId INTEGER NOT NULL,
    ratingScore INTEGER,
    review TEXT,
    recordedAt TEXT NOT NULL,
    UNIQUE (userId, subjectType, subjectId)
  );
  CREATE INDEX ratingsBySubject ON ratings (subjectType, subjectId);
  CREATE TABLE ratingLikes (
    ratingId INTEGER NOT NULL REFERENCES ratings(id) ON DELETE CASCADE,
    userId INTEGER NOT NULL REFERENCES users(id) ON DELETE CASCADE,
    PRIMARY KEY (ratingId, userId)
  );
  CREATE INDEX likesByUser ON ratingLikes (userId);
  -- Whose reviews a user has reported
  CREATE TABLE hiddenReviewers (
    userId INTEGER NOT NULL REFERENCES users(id) ON DELETE CASCADE,
    reviewerId INTEGER NOT NULL REFERENCES users(id) ON DELETE CASCADE,
    PRIMARY KEY (userId, reviewerId)
  );
  CREATE INDEX hidingsByReviewer ON hiddenReviewers (reviewerId);
`);
