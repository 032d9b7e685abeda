import '../accounts/tables.ts';
import { run } from '../core/database/database.ts';
import { databaseStep, defineTables } from '../core/database/databaseUpdates.ts';
import type { Stored } from '../core/database/tables.d.ts';

export type Store = Stored['stores'];

export type StoreConnection = Stored['storeConnections'] & {
  downloadPreference: 'ALL' | 'FOOD' | 'MANUAL' | null;
  /** Not stored: the device that sends the request, which has a status of its own. */
  deviceUuid?: string | null;
};

declare module '../core/graphql/resolvers.ts' {
  interface Rows {
    StoreNode: Store;
    StoreConnectionNode: StoreConnection;
  }
}

defineTables(`
  CREATE TABLE stores (
    id INTEGER PRIMARY KEY,
    name TEXT NOT NULL UNIQUE,
    imageLink TEXT,
    url TEXT,
    -- The path of the sign-in page on the retailer's site.
    signInPath TEXT,
    canScrape INTEGER NOT NULL DEFAULT 0,
    canRequest INTEGER NOT NULL DEFAULT 0,
    imapiBroken INTEGER NOT NULL DEFAULT 0,
    shoppingCartEnabled INTEGER NOT NULL DEFAULT 0,
    importOnline INTEGER NOT NULL DEFAULT 0,
    importInstore INTEGER NOT NULL DEFAULT 0,
    locationsAvailable INTEGER NOT NULL DEFAULT 0,
    locationless INTEGER NOT NULL DEFAULT 0,
    nativeWebviewConnectEnabled INTEGER NOT NULL DEFAULT 0,
    nativeWebviewImportEnabled INTEGER NOT NULL DEFAULT 0
  );

  CREATE TABLE storeConnections (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    householdId INTEGER NOT NULL REFERENCES households(id) ON DELETE CASCADE ON UPDATE CASCADE,
    userId INTEGER NOT NULL REFERENCES users(id) ON DELETE CASCADE,
    storeId INTEGER NOT NULL REFERENCES stores(id),
    storeLocationId INTEGER,
    username TEXT,
    credentialsStatus TEXT NOT NULL,
    scrapeStatus TEXT,
    lastScrapeAt TEXT,
    userLastCheckedAt TEXT,
    -- Whether the other members can see what the connection imports.
    visibilityPreference INTEGER NOT NULL DEFAULT 1,
    -- What is added to the pantry without a review. Null means that the user reviews each purchase
    -- first.
    downloadPreference TEXT,
    -- True if the user signed in on the retailer's own page, so that the session is only on their
    -- device.
    nativeWebviewConnected INTEGER NOT NULL DEFAULT 0,
    connectionCreated TEXT NOT NULL,
    UNIQUE (userId, storeId)
  );
  CREATE INDEX connectionsByHousehold ON storeConnections (householdId);

  -- The status of a connection on each device, because a session on a retailer's page only exists on one.
  CREATE TABLE connectedDevices (
    connectionId INTEGER NOT NULL REFERENCES storeConnections(id) ON DELETE CASCADE,
    deviceUuid TEXT NOT NULL,
    credentialsStatus TEXT NOT NULL,
    PRIMARY KEY (connectionId, deviceUuid)
  );

  -- Users whom a retailer asks whether their cart may be filled: see "authorizations.ts".
  CREATE TABLE authorizations (
    stateHash TEXT PRIMARY KEY,
    userId INTEGER NOT NULL REFERENCES users(id) ON DELETE CASCADE,
    storeId INTEGER NOT NULL REFERENCES stores(id),
    codeHash TEXT,
    expiresAt TEXT NOT NULL
  ) WITHOUT ROWID;
  CREATE INDEX authorizationsByUser ON authorizations (userId);

  -- Retailers that users would like to connect.
  CREATE TABLE storeRequests (
    userId INTEGER NOT NULL REFERENCES users(id) ON DELETE CASCADE,
    storeId INTEGER NOT NULL REFERENCES stores(id),
    PRIMARY KEY (userId, storeId)
  ) WITHOUT ROWID;
`);

databaseStep(
  'who signs in on a retailer’s own page isn’t called by a former account',
  () => run`UPDATE storeConnections SET username = NULL WHERE nativeWebviewConnected`,
);
