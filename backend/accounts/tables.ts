import { db } from '../core/database.ts';

db.exec(`
  CREATE TABLE IF NOT EXISTS households (
    id INTEGER PRIMARY KEY,
    name TEXT NOT NULL,
    adminId INTEGER,
    inviteCode TEXT NOT NULL UNIQUE,
    adultCount INTEGER,
    childCount INTEGER,
    substitutionLevel INTEGER,
    preferredStoreId INTEGER,
    recalculatingRecipes INTEGER NOT NULL DEFAULT 0
  );
  CREATE TABLE IF NOT EXISTS users (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    householdId INTEGER NOT NULL REFERENCES households(id),
    email TEXT UNIQUE COLLATE NOCASE,
    emailConfirmed INTEGER NOT NULL DEFAULT 0,
    passwordHash TEXT,
    socialNetwork TEXT,
    socialId TEXT,
    firstName TEXT NOT NULL DEFAULT '',
    lastName TEXT NOT NULL DEFAULT '',
    profilePictureUrl TEXT,
    profileBio TEXT,
    phoneNumber TEXT,
    dateJoined TEXT NOT NULL,
    sessionCount INTEGER NOT NULL DEFAULT 0,
    lastSeenAt TEXT,
    isRegistered INTEGER NOT NULL DEFAULT 0,
    tokenVersion INTEGER NOT NULL DEFAULT 0,
    UNIQUE (socialNetwork, socialId)
  );
  CREATE INDEX IF NOT EXISTS usersByHousehold ON users (householdId);
`);
