import { all, one } from '../core/database/database.ts';
import { wholeList } from '../core/graphql/connections.ts';
import type { Context, User } from '../core/graphql/context.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { shortLink } from '../core/web/links.ts';
import { fileAddress } from '../core/web/storedPictures.ts';
import { storeById } from '../stores/stores.ts';
import { userById } from './accounts.ts';
import { householdById, membersOf } from './households.ts';
import { hasCompleted, onboardingSteps } from './onboardingSteps.ts';
import { sessionToken } from './tokens.ts';

/** Makes a resolver for a field that is null for everybody except the user themself. */
const own =
  <Answer>(read: (user: User, context: Context) => Answer) =>
  (user: User, _: unknown, context: Context) =>
    context.user?.id === user.id ? read(user, context) : null;

type NotificationPreferences = { id: number; dinnerNowWeekdays: string };

declare module '../core/graphql/resolvers.ts' {
  interface Rows {
    NotificationPreferencesNode: NotificationPreferences;
  }
}

export const userNodes = defineResolvers({
  UserNode: {
    profilePictureUrl: (user, _, { origin }) => fileAddress(origin, user.profilePictureUrl),
    profilePictureThumbUrl: (user, _, { origin }) =>
      fileAddress(origin, user.profilePictureThumbUrl ?? user.profilePictureUrl),
    email: own(user => user.email),
    emailConfirmed: own(user => user.emailConfirmed),
    onboarding: own(user => hasCompleted(user.id, 'CHOOSE_ONBOARDING_PATH')),
    phoneNumber: own(user => user.phoneNumber),
    requestedBestStores: own(user => hasCompleted(user.id, 'STORES_REQUESTED')),
    requestedConnectableStore: own(user => hasCompleted(user.id, 'STORE_CONNECTION')),
    token: own((user, { session }) => sessionToken(user, session)),
    dateJoined: own(user => user.dateJoined),
    joinedHouseholdAt: own(user => user.joinedHouseholdAt),
    sessionCount: own(user => user.sessionCount),
    isRegistered: own(user => user.isRegistered),
    invitationUrl: own((user, { origin }) =>
      shortLink(origin, {
        link_type: 'household_invitation',
        household: String(householdById(user.householdId)?.invitationId),
      }),
    ),
    onboardingstepSet: own(user => wholeList(onboardingSteps(user.id))),
    userSetting: own(user => one<{ id: number }>`SELECT * FROM userSettings WHERE id = ${user.id}`),
    household: own(user => householdById(user.householdId)),
    notificationpreferencesSet: own(user =>
      wholeList(
        all<NotificationPreferences>`SELECT * FROM notificationPreferences WHERE id = ${user.id}`,
      ),
    ),
  },
  NotificationPreferencesNode: {
    dinnerNowWeekdays: preferences => JSON.parse(preferences.dinnerNowWeekdays),
  },
  HouseholdNode: {
    id: ({ invitationId }) => invitationId,
    admin: household => userById(household.adminId),
    users: household => wholeList(membersOf(household.id)),
    preferredStore: ({ preferredStoreId }) => storeById(preferredStoreId),
  },
});
