import type { Context, User } from '../core/context.ts';
import { addRow, all, changeRow, one, run, type Value } from '../core/database.ts';
import { refuse, refused } from '../core/errors.ts';
import { announce } from '../core/events.ts';
import type { Resolvers } from '../core/schema.ts';
import { expectPicture, fileAddress, uploadedPath } from '../core/uploads.ts';
import {
  changeUser,
  isEmailAddress,
  isTooLong,
  TEXT_TOO_LONG,
  userByEmail,
  userById,
} from './accounts.ts';
import { onboardingSteps, recordOnboardingStep } from './onboardingSteps.ts';
import { hashPassword, isLongEnough, isPassword, PASSWORD_TOO_SHORT } from './passwords.ts';
import { EMAIL_TAKEN } from './signIn.ts';

type UserChanges = {
  email?: string | null;
  password?: string | null;
  currentPassword?: string | null;
  firstName?: string | null;
  lastName?: string | null;
  profileBio?: string | null;
  phoneNumber?: string | null;
  isRegistered?: boolean | null;
  rememberDietsAllergens?: boolean | null;
};

async function whyNot(user: User, changes: UserChanges) {
  const { password, currentPassword, isRegistered } = changes;
  const email = changes.email?.trim();
  const { firstName, lastName, profileBio, phoneNumber } = changes;
  if ([firstName, lastName, profileBio, phoneNumber].some(isTooLong)) return TEXT_TOO_LONG;
  if (isRegistered && !user.isRegistered && !(email && password)) {
    return 'An e-mail address and a password are needed to register';
  }
  if (email !== undefined && !isEmailAddress(email)) return 'Please enter a valid e-mail address';
  if (email && (userByEmail(email)?.id ?? user.id) !== user.id) return EMAIL_TAKEN;
  if (typeof password !== 'string') return null;
  if (!isLongEnough(password)) return PASSWORD_TOO_SHORT;
  const mayChange =
    !user.passwordHash || (await isPassword(currentPassword ?? '', user.passwordHash));
  return mayChange ? null : 'Current password is incorrect.';
}

async function updateUser(changes: UserChanges, context: Context) {
  const user = context.requireUser();
  const reason = await whyNot(user, changes);
  if (reason) return { ok: false, message: reason, result: user };

  const email = changes.email?.trim();
  const { password, rememberDietsAllergens } = changes;
  changeUser(user.id, {
    email,
    emailConfirmed: email && email !== user.email ? false : undefined,
    passwordHash: password ? await hashPassword(password) : undefined,
    firstName: changes.firstName ?? undefined,
    lastName: changes.lastName ?? undefined,
    profileBio: changes.profileBio ?? undefined,
    phoneNumber: changes.phoneNumber ?? undefined,
    isRegistered: changes.isRegistered || undefined,
  });
  changeRow('userSettings', user.id, {
    rememberDietsAllergens: rememberDietsAllergens ?? undefined,
  });
  return { ok: true, result: userById(user.id) };
}

/** Absent and null both leave a value as it was. */
const given = <Values extends Record<string, Value>>(values: Values) =>
  Object.fromEntries(Object.entries(values).filter(([, value]) => value != null));

/** -1 clears a part of the reminder. */
function scheduled(value: number | null | undefined, from: number, to: number) {
  if (value == null) return undefined;
  if (value === -1) return null;
  return value >= from && value <= to ? value : refuse('There is no such day or hour');
}

const isWeekday = (day: number | null) => day !== null && day >= 0 && day <= 6;

export const profileResolvers: Resolvers = {
  Query: {
    me: (_, __, { user }) => user,
    location(_, __, context) {
      const { id } = context.requireUser();
      return one('SELECT id, zipCode FROM users WHERE id = ? AND zipCode NOT NULL', id);
    },
    hasRatedApp: (_, __, context) =>
      one(
        "SELECT 1 FROM reports WHERE userId = ? AND problem = 'RATE APP'",
        context.requireUser().id,
      ) !== undefined,
    socialProfile(_, { socialProfileUserId }: { socialProfileUserId?: string }, context) {
      const me = context.requireUser();
      const user = userById(Number(socialProfileUserId ?? me.id));
      return user && { ...user, isViewingOwnProfile: user.id === me.id };
    },
    deliveryAddresses: (_, __, context) => ({
      edges: all<{ zipCode: string }>(
        'SELECT * FROM deliveryAddresses WHERE userId = ? ORDER BY id',
        context.requireUser().id,
      ).map(address => ({
        node: { ...address, zipCode: { id: address.zipCode, zipCode: address.zipCode } },
      })),
    }),
  },
  SocialProfileNode: {
    profilePictureUrl: (user: User, _, { origin }) => fileAddress(origin, user.profilePictureUrl),
  },
  Mutation: {
    updateUser: (_, { input }: { input: UserChanges }, context) => updateUser(input, context),

    userSettingMutation(_, changes: Record<string, Value>, context) {
      const { id, householdId } = context.requireUser();
      if (changes.unitSystem && !['CUSTOMARY', 'METRIC'].includes(String(changes.unitSystem))) {
        return refused('The unit system is either CUSTOMARY or METRIC');
      }
      changeRow('userSettings', id, given(changes));
      if (typeof changes.disableSubstitutes === 'boolean') {
        announce(householdId, { payload_type: 'new_recipes', recalculating_recipes: false });
      }
      return { success: true };
    },

    updateNotificationPreferencesMutation(
      _,
      { dinnerNowWeekdays, scheduleMealPlanDayOfWeek, scheduleMealPlanHour, ...switches },
      context,
    ) {
      const { id } = context.requireUser();
      const changes = {
        ...given(switches),
        dinnerNowWeekdays: dinnerNowWeekdays
          ? JSON.stringify(dinnerNowWeekdays.filter(isWeekday))
          : undefined,
        scheduleMealPlanDayOfWeek: scheduled(scheduleMealPlanDayOfWeek, 0, 6),
        scheduleMealPlanHour: scheduled(scheduleMealPlanHour, 1, 24),
      };
      // Without a record everything counts as off, so that is what a change starts from.
      run(
        `INSERT OR IGNORE INTO notificationPreferences (
          id, newPurchasesEnabled, newPurchasesEmailEnabled, onboardingTipsEmailEnabled,
          productUpdatesEmailEnabled, expiringPurchasesEmailEnabled
        ) VALUES (?, 0, 0, 0, 0, 0)`,
        id,
      );
      changeRow('notificationPreferences', id, changes);
      return {
        notificationPreferences: one('SELECT * FROM notificationPreferences WHERE id = ?', id),
      };
    },

    getProfilePictureUploadUrlMutation(_, __, context) {
      context.requireUser();
      return expectPicture(context.origin);
    },
    updateProfilePictureUrlMutation(_, { url }: { url: string }, context) {
      const { id } = context.requireUser();
      const profilePictureUrl = uploadedPath(url);
      if (!profilePictureUrl) return refused('The picture has not arrived. Please try again.');
      changeUser(id, { profilePictureUrl });
      return { success: true };
    },

    locationMutation(
      _,
      { zipCode, ipAddress, timeZone }: { zipCode?: string; ipAddress?: string; timeZone?: string },
      context,
    ) {
      const { id } = context.requireUser();
      if (zipCode && !/^\d{5}$/.test(zipCode.trim())) {
        return refused('Please enter a valid ZIP code');
      }
      changeUser(id, given({ zipCode: zipCode?.trim(), ipAddress, timeZone }));
      return { success: true };
    },
    saveUserDeliveryAddress(_, { addressId, ...address }, context) {
      const userId = context.requireUser().id;
      if (!addressId) {
        addRow('deliveryAddresses', { userId, ...address });
        return { ok: true };
      }
      const own = one(
        'SELECT 1 FROM deliveryAddresses WHERE id = ? AND userId = ?',
        addressId,
        userId,
      );
      if (!own) return { ok: false, message: 'This address no longer exists' };
      changeRow('deliveryAddresses', Number(addressId), address);
      return { ok: true };
    },

    onboardingStepMutation(
      _,
      step: { onboardingStep: string; completed: boolean; extraData?: string },
      context,
    ) {
      const { id } = context.requireUser();
      recordOnboardingStep(id, step.onboardingStep, step.completed, step.extraData);
      return {
        onboardingStep: onboardingSteps(id).find(({ step: name }) => name === step.onboardingStep),
      };
    },
    notificationsEnabledMutation(_, { enabled }: { enabled?: boolean }, context) {
      changeUser(context.requireUser().id, { notificationsEnabled: enabled });
      return { success: true };
    },
    openNotificationMutation: (_, __, context) => ({ success: Boolean(context.requireUser()) }),
    dynamicLinkClickMutation: (_, __, context) => ({ success: Boolean(context.requireUser()) }),
    appleAdAttributionMutation: (_, __, context) => ({ success: Boolean(context.requireUser()) }),
  },
};
