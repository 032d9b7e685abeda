import { sql } from '../core/database/sql.ts';
import { type Kind, occasionOf } from './kind.ts';

// The application shows these while only one of the two is chosen.
const DAY = sql`coalesce(scheduleMealPlanDayOfWeek, 6)`;
const HOUR = sql`coalesce(scheduleMealPlanHour, 10)`;

/** The application counts from 1 to 24: 12 is midnight, and 24 is noon. */
function chosenHour(hour: number) {
  if (hour === 0) return 12;
  return hour === 12 ? 24 : hour;
}

export const mealPlanning = {
  MEAL_PLANNER_REMINDER: {
    isWanted: sql`(scheduleMealPlanDayOfWeek NOT NULL OR scheduleMealPlanHour NOT NULL)`,
    dueAt: hour => [
      {
        occasion: occasionOf(hour),
        condition: sql`${DAY} = ${hour.weekday} AND ${HOUR} = ${chosenHour(hour.hour)}`,
      },
    ],
    mayBeAtNight: true,
    writePush: () => ({
      title: 'Time to plan your meals',
      body: 'Choose what you will cook, and your shopping list writes itself.',
      data: { type: 'MEAL_PLANNER_REMINDER' },
    }),
  },
} satisfies Record<string, Kind>;
