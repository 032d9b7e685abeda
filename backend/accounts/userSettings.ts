import { acceptedFields, changedSet } from '../core/changes/changeTimes.ts';
import { timeOfChange } from '../core/changes/timeOfChange.ts';
import {
  addRow,
  changeRow,
  column,
  one,
  run,
  scalar,
  withoutNulls,
} from '../core/database/database.ts';
import type { Value } from '../core/database/sql.ts';
import type { Arguments } from '../core/graphql/contract.d.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { refuse } from '../core/refusals/errors.ts';
import { changeUser } from './accounts.ts';

/** Returns null for -1, which clears a part of the reminder. */
function scheduled(value: number | null | undefined, from: number, to: number) {
  if (value == null) return undefined;
  if (value === -1) return null;
  return value >= from && value <= to ? value : refuse('There is no such day or hour');
}

const isWeekday = (day: number | null) => day !== null && day >= 0 && day <= 6;

export type Preferences = Arguments['Mutation.updateNotificationPreferencesMutation'];

/** Returns the preferences that a request contains, as they are stored. */
const storedPreferences = ({
  dinnerNowWeekdays,
  scheduleMealPlanDayOfWeek,
  scheduleMealPlanHour,
  ...switches
}: Preferences): Record<string, Value> => ({
  ...withoutNulls(switches),
  dinnerNowWeekdays: dinnerNowWeekdays?.filter(isWeekday),
  scheduleMealPlanDayOfWeek: scheduled(scheduleMealPlanDayOfWeek, 0, 6),
  scheduleMealPlanHour: scheduled(scheduleMealPlanHour, 1, 24),
});

const dinnerWeekdaysOf = (userId: number): number[] =>
  JSON.parse(
    scalar<string>`SELECT dinnerNowWeekdays FROM notificationPreferences WHERE id = ${userId}` ??
      '[]',
  );

/** Returns the switches that are on for new accounts, but off. */
export const switchesOff = () =>
  Object.fromEntries(
    column<string>`
      SELECT name FROM pragma_table_info('notificationPreferences') WHERE dflt_value = '1'`.map(
      name => [name, false],
    ),
  );

/** Changes what a user is told about, unless another device has decided otherwise since. */
export function changePreferences(
  userId: number,
  { changed: names, addedWeekdays, removedWeekdays, ...given }: Preferences,
  changeTime = timeOfChange(),
) {
  const preferences = Object.fromEntries(
    Object.entries(storedPreferences(given)).filter(([name]) => !names || names.includes(name)),
  );
  // Without a row all switches count as off, so a new row begins with all of them off.
  if (!one`SELECT 1 FROM notificationPreferences WHERE id = ${userId}`) {
    addRow('notificationPreferences', { id: userId, ...switchesOff() });
  }
  const changes = acceptedFields('notificationPreferences', userId, preferences, changeTime);
  if (addedWeekdays || removedWeekdays) {
    const weekdays = changedSet(
      'notificationPreferences',
      userId,
      ['dinnerNowWeekdays', dinnerWeekdaysOf(userId)],
      { added: addedWeekdays, removed: removedWeekdays },
      changeTime,
    );
    changes.dinnerNowWeekdays = weekdays.filter(isWeekday);
  }
  changeRow('notificationPreferences', userId, changes);
}

export const userSettingResolvers = defineResolvers({
  Mutation: {
    userSettingMutation(_, changes, context) {
      const { id } = context.requireUser();
      if (changes.unitSystem && !['CUSTOMARY', 'METRIC'].includes(changes.unitSystem)) {
        refuse('The unit system is either CUSTOMARY or METRIC');
      }
      changeRow(
        'userSettings',
        id,
        acceptedFields('userSettings', id, withoutNulls(changes), context.changeTime),
      );
    },

    updateNotificationPreferencesMutation(_, change, context) {
      const { id } = context.requireUser();
      changePreferences(id, change, context.changeTime);
      return {
        notificationPreferences: one`SELECT * FROM notificationPreferences WHERE id = ${id}`,
      };
    },

    fcmDeviceMutation(_, device, context) {
      const userId = context.requireUser().id;
      // The phone has a new id after the application was installed anew, but perhaps the same
      // token.
      run`
        DELETE FROM devices WHERE registrationToken = ${device.registrationToken}
        AND id != ${device.deviceId}`;
      run`
        REPLACE INTO devices (id, userId, session, deviceType, registrationToken)
        VALUES (${device.deviceId}, ${userId}, ${context.session}, ${device.deviceType},
          ${device.registrationToken})`;
      return {
        fcmDevice: { id: device.deviceId, registrationToken: device.registrationToken },
      };
    },
    notificationsEnabledMutation(_, { enabled }, context) {
      changeUser(context.requireUser().id, { notificationsEnabled: enabled });
    },
  },
});
