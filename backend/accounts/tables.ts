import { db } from '../core/database/database.ts';
import { databaseStep, defineTables } from '../core/database/databaseUpdates.ts';
import { keepPicturesIn } from '../core/database/pictureColumns.ts';
import type { Household, User } from '../core/graphql/context.ts';

declare module '../core/graphql/resolvers.ts' {
  interface Rows {
    UserNode: User;
    HouseholdNode: Pick<Household, 'id' | 'invitationId' | 'name' | 'adminId'> & Partial<Household>;
  }
}

databaseStep('reset codes can be mailed again', () => db.exec('DROP TABLE IF EXISTS resetCodes'));

// Rows that belong to a household or a user are deleted with them: the tables of other features
// refer to these two with ON DELETE CASCADE, or with ON DELETE SET NULL if the row should stay.
defineTables(`
  CREATE TABLE households (
    id INTEGER PRIMARY KEY,
    -- What devices take for its id. It also opens an invitation, and changes when somebody leaves.
    invitationId INTEGER,
    -- The first id, if it is from before 2027 and somebody had left. Devices know the household by it.
    firstId INTEGER,
    name TEXT NOT NULL,
    adminId INTEGER,
    inviteCode TEXT NOT NULL UNIQUE,
    adultCount INTEGER,
    childCount INTEGER,
    substitutionLevel INTEGER,
    preferredStoreId INTEGER,
    recalculatingRecipes INTEGER NOT NULL DEFAULT 0
  );
  CREATE TABLE users (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    householdId INTEGER NOT NULL REFERENCES households(id) ON UPDATE CASCADE,
    -- Null if the user has never moved to another household.
    joinedHouseholdAt TEXT,
    email TEXT UNIQUE COLLATE NOCASE,
    -- Until then, mails to the address contain nothing that somebody has typed.
    emailConfirmed INTEGER NOT NULL DEFAULT 0,
    -- The last address whose owner has signed in by it: with a mailed code, or through Apple.
    provenEmail TEXT,
    passwordHash TEXT,
    socialNetwork TEXT,
    socialId TEXT,
    firstName TEXT NOT NULL DEFAULT '',
    lastName TEXT NOT NULL DEFAULT '',
    profilePictureUrl TEXT,
    -- Null if the picture is small already, or can't be made smaller.
    profilePictureThumbUrl TEXT,
    profileBio TEXT,
    phoneNumber TEXT,
    dateJoined TEXT NOT NULL,
    sessionCount INTEGER NOT NULL DEFAULT 0,
    lastSeenAt INTEGER NOT NULL DEFAULT 0,
    isRegistered INTEGER NOT NULL DEFAULT 0,
    -- Each token contains the version with which it was made, so raising the version ends every
    -- session.
    tokenVersion INTEGER NOT NULL DEFAULT 0,
    -- Also part of each token, because a database that was restored from a copy may give the id of
    -- a lost user to another one. Null for users from before 2027.
    accountKey TEXT,
    -- The session in which the password was changed. Its earlier tokens stay valid.
    keptSession TEXT,
    -- Where the household shops.
    zipCode TEXT,
    -- The time zone that the user's device reported last.
    timeZone TEXT,
    ipAddress TEXT,
    notificationsEnabled INTEGER,
    UNIQUE (socialNetwork, socialId)
  );
  CREATE INDEX usersByHousehold ON users (householdId);
  CREATE INDEX householdsByInvitation ON households (invitationId);
  CREATE INDEX usersByTimeZone ON users (timeZone, dateJoined);

  -- Sessions that a user has ended although their tokens haven't expired.
  CREATE TABLE endedSessions (session TEXT PRIMARY KEY, endedAt INTEGER NOT NULL);

  -- Encrypted tokens with which Apple is told that an account was deleted. Then there is no user any more.
  CREATE TABLE applePermissions (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER UNIQUE REFERENCES users(id) ON DELETE SET NULL,
    refreshToken TEXT NOT NULL
  );

  -- In these two tables, the id is that of the user.
  CREATE TABLE userSettings (
    id INTEGER PRIMARY KEY REFERENCES users(id) ON DELETE CASCADE,
    purchaseSortType TEXT,
    updatePantryPromptEnabled INTEGER NOT NULL DEFAULT 1,
    updatePantryPromptedAt TEXT,
    disableSubstitutes INTEGER NOT NULL DEFAULT 0,
    unitSystem TEXT NOT NULL DEFAULT 'CUSTOMARY',
    rememberDietsAllergens INTEGER NOT NULL DEFAULT 1
  );
  -- A new switch that is on by default is also on for people who have switched off all others.
  CREATE TABLE notificationPreferences (
    id INTEGER PRIMARY KEY REFERENCES users(id) ON DELETE CASCADE,
    expiringPurchases INTEGER NOT NULL DEFAULT 0,
    newPurchasesEnabled INTEGER NOT NULL DEFAULT 1,
    newPurchasesEmailEnabled INTEGER NOT NULL DEFAULT 1,
    dinnerNowWeekdays TEXT NOT NULL DEFAULT '[]',
    scheduleMealPlanDayOfWeek INTEGER,
    scheduleMealPlanHour INTEGER,
    onboardingTipsEmailEnabled INTEGER NOT NULL DEFAULT 1,
    productUpdatesEmailEnabled INTEGER NOT NULL DEFAULT 1,
    expiringPurchasesEmailEnabled INTEGER NOT NULL DEFAULT 1
  );

  CREATE TABLE onboardingSteps (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL REFERENCES users(id) ON DELETE CASCADE,
    step TEXT NOT NULL,
    completed INTEGER NOT NULL,
    completedAt TEXT,
    extraData TEXT,
    UNIQUE (userId, step)
  );
  CREATE TABLE resetCodes (
    userId INTEGER PRIMARY KEY REFERENCES users(id) ON DELETE CASCADE,
    encryptedCode TEXT NOT NULL,
    expiresAt INTEGER NOT NULL,
    triesLeft INTEGER NOT NULL,
    -- How often in a row all tries were used up
    pauses INTEGER NOT NULL DEFAULT 0
  );
  -- Mailed links with which the owner of an address chooses a new password. Of each secret, only the hash is stored.
  CREATE TABLE resetLinks (
    secretHash TEXT PRIMARY KEY,
    userId INTEGER NOT NULL REFERENCES users(id) ON DELETE CASCADE,
    email TEXT NOT NULL,
    expiresAt INTEGER NOT NULL
  );
  CREATE INDEX resetLinksByUser ON resetLinks (userId);
  CREATE INDEX resetLinksByEnd ON resetLinks (expiresAt);
  CREATE TRIGGER resetsEnd AFTER UPDATE OF email, passwordHash ON users
    WHEN new.email IS NOT old.email OR new.passwordHash IS NOT old.passwordHash
    BEGIN
      DELETE FROM resetLinks WHERE userId = new.id
        -- Who has this address next may be another person.
        OR new.email IS NOT old.email AND email = old.email COLLATE NOCASE;
      DELETE FROM resetCodes WHERE userId = new.id;
    END;

  -- The addresses that accounts had until lately. Whoever reads the mails to one of them can take the change back.
  CREATE TABLE formerAddresses (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL REFERENCES users(id) ON DELETE CASCADE,
    email TEXT NOT NULL,
    secretHash TEXT NOT NULL UNIQUE,
    -- The password of that time
    passwordHash TEXT,
    asksForPassword INTEGER NOT NULL,
    expiresAt INTEGER NOT NULL
  );
  CREATE INDEX formerAddressesByUser ON formerAddresses (userId);
  CREATE INDEX formerAddressesByEnd ON formerAddresses (expiresAt);
  -- Where push messages are sent. A device is removed when its session ends.
  CREATE TABLE devices (
    id TEXT PRIMARY KEY,
    userId INTEGER NOT NULL REFERENCES users(id) ON DELETE CASCADE,
    session TEXT,
    deviceType TEXT,
    registrationToken TEXT NOT NULL
  );
  CREATE INDEX devicesByUser ON devices (userId);
  CREATE INDEX devicesBySession ON devices (session);
  CREATE INDEX devicesByToken ON devices (registrationToken);
  CREATE TABLE deliveryAddresses (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL REFERENCES users(id) ON DELETE CASCADE,
    addressLine1 TEXT NOT NULL,
    addressLine2 TEXT NOT NULL,
    city TEXT NOT NULL,
    state TEXT NOT NULL,
    zipCode TEXT NOT NULL,
    instructions TEXT NOT NULL
  );
  CREATE INDEX addressesByUser ON deliveryAddresses (userId);

  CREATE TABLE searches (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL REFERENCES users(id) ON DELETE CASCADE,
    searchType TEXT NOT NULL,
    searchTerm TEXT NOT NULL COLLATE NOCASE,
    UNIQUE (userId, searchType, searchTerm)
  );
  CREATE TABLE recipeFilterSearches (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL REFERENCES users(id) ON DELETE CASCADE,
    filters TEXT NOT NULL,
    UNIQUE (userId, filters)
  );

  -- Whoever runs the service keeps these users from publishing, because of what others have reported.
  CREATE TABLE silencedAuthors (userId INTEGER PRIMARY KEY REFERENCES users(id) ON DELETE CASCADE);
  CREATE TABLE reports (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER REFERENCES users(id) ON DELETE SET NULL,
    -- From where it was sent, in a form from which nobody can learn the address
    region TEXT,
    reportType TEXT,
    problem TEXT,
    detail TEXT,
    subject TEXT NOT NULL,
    recordedAt TEXT NOT NULL,
    -- When it was mailed to whoever runs the service.
    mailedAt INTEGER
  );
  CREATE INDEX reportsByUser ON reports (userId);
  CREATE INDEX reportsByMailing ON reports (mailedAt);
`);

keepPicturesIn('users', 'profilePictureUrl', 'profilePictureThumbUrl');

databaseStep('invitations still open the household after the update', () =>
  db.exec('UPDATE households SET invitationId = id'),
);

databaseStep('a chosen allergy is remembered', () =>
  db.exec('UPDATE userSettings SET rememberDietsAllergens = 1'),
);

databaseStep('addresses of existing accounts needn’t be confirmed', () =>
  db.exec(`
    UPDATE users SET provenEmail = email WHERE emailConfirmed;
    UPDATE users SET emailConfirmed = 1 WHERE email NOT NULL;
  `),
);
