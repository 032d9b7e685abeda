import { changeRow, given, one, run } from '../core/database.ts';
import { refuse, refused, success } from '../core/errors.ts';
import { changed } from '../core/events.ts';
import { defineResolvers } from '../core/resolvers.ts';
import { changeUser } from './accounts.ts';

/** Returns null for -1, which clears a part of the reminder. */
function scheduled(value: number | null | undefined, from: number, to: number) {
  if (value == null) return undefined;
  if (value === -1) return null;
  return value >= from && value <= to ? value : refuse('There is no such day or hour');
}

const isWeekday = (day: number | null) => day !== null && day >= 0 && day <= 6;

export const userSettingResolvers = defineResolvers({
  Mutation: {
    userSettingMutation(_, changes, context) {
      const { id, householdId } = context.requireUser();
      if (changes.unitSystem && !['CUSTOMARY', 'METRIC'].includes(changes.unitSystem)) {
        return refused('The unit system is either CUSTOMARY or METRIC');
      }
      changeRow('userSettings', id, given(changes));
      // The pantry is sorted by this setting.
      if (changes.purchaseSortType) changed(householdId, 'pantry');
      if (typeof changes.disableSubstitutes === 'boolean') {
        changed(householdId, 'recipes');
      }
      return success;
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
      // Without a row all switches count as off, so a new row begins with all of them off.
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

    fcmDeviceMutation(_, device, context) {
      run(
        'REPLACE INTO devices (id, userId, deviceType, registrationToken) VALUES (?, ?, ?, ?)',
        device.deviceId,
        context.requireUser().id,
        device.deviceType,
        device.registrationToken,
      );
      return {
        fcmDevice: { id: device.deviceId, registrationToken: device.registrationToken },
      };
    },
    notificationsEnabledMutation(_, { enabled }, context) {
      changeUser(context.requireUser().id, { notificationsEnabled: enabled });
      return success;
    },
  },
});
