import { wholeList } from '../core/connections.ts';
import type { Context, Household, User } from '../core/context.ts';
import { all, one, type Value } from '../core/database.ts';
import { shortLink } from '../core/links.ts';
import type { Resolvers } from '../core/schema.ts';
import { fileAddress } from '../core/uploads.ts';
import { userById } from './accounts.ts';
import { householdById, membersOf } from './households.ts';
import { hasCompleted, onboardingSteps } from './onboardingSteps.ts';
import { sessionToken } from './tokens.ts';

type Answer = Value | Promise<Value> | object;

/** For what only the person themself may read. */
const own =
  (read: (user: User, context: Context) => Answer) => (user: User, _: unknown, context: Context) =>
    context.user?.id === user.id ? read(user, context) : null;

const picture = (user: User, _: unknown, { origin }: Context) =>
  fileAddress(origin, user.profilePictureUrl);

type NotificationPreferences = { id: number; dinnerNowWeekdays: string };

export const userNodes: Resolvers = {
  UserNode: {
    profilePictureUrl: picture,
    profilePictureThumbUrl: picture,
    email: own(user => user.email),
    emailConfirmed: own(user => user.emailConfirmed),
    onboarding: own(user => hasCompleted(user.id, 'CHOOSE_ONBOARDING_PATH')),
    phoneNumber: own(user => user.phoneNumber),
    requestedBestStores: own(user => hasCompleted(user.id, 'STORES_REQUESTED')),
    requestedConnectableStore: own(user => hasCompleted(user.id, 'STORE_CONNECTION')),
    token: own(user => sessionToken(user)),
    dateJoined: own(user => user.dateJoined),
    sessionCount: own(user => user.sessionCount),
    isRegistered: own(user => user.isRegistered),
    invitationUrl: own((user, { origin }) =>
      shortLink(origin, {
        link_type: 'household_invitation',
        household: String(user.householdId),
      }),
    ),
    onboardingstepSet: own(user => wholeList(onboardingSteps(user.id))),
    userSetting: own(user => one<object>('SELECT * FROM userSettings WHERE id = ?', user.id)),
    household: own(user => householdById(user.householdId)),
    notificationpreferencesSet: own(user =>
      wholeList(all('SELECT * FROM notificationPreferences WHERE id = ?', user.id)),
    ),
  },
  NotificationPreferencesNode: {
    dinnerNowWeekdays: (preferences: NotificationPreferences) =>
      JSON.parse(preferences.dinnerNowWeekdays),
  },
  HouseholdNode: {
    admin: (household: Household) => household.adminId && userById(household.adminId),
    users: (household: Household) => wholeList(membersOf(household.id)),
    preferredStore: ({ preferredStoreId }: Household) =>
      one('SELECT * FROM stores WHERE id = ?', preferredStoreId),
  },
};
