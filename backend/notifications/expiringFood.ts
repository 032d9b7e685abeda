import { capitalize } from '../core/capitals.ts';
import { all } from '../core/database/database.ts';
import { sql } from '../core/database/sql.ts';
import { storedDate } from '../core/dates/localDate.ts';
import { dayAfter, endOfDay, type LocalHour, localHourAt } from '../core/dates/localHours.ts';
import type { User } from '../core/graphql/context.ts';
import { isUploaded, pictureAddress } from '../core/web/ownAddress.ts';
import { pantryLink, productLink } from './applicationLinks.ts';
import { dateOfOccasion, type Kind, occasionOf, untilSwitchedOff } from './kind.ts';
import { formatList, pluralize } from './wording.ts';

/** In time for planning the day's meals, and for cooking dinner. */
const MAIL_AT = 9;
const PUSH_AT = 16;

/** Mails also mention what expires in the days after tomorrow. */
const DAYS_MENTIONED = 3;
const MOST_SHOWN = 8;

const hasFoodExpiringOn = (date: string) => sql`householdId IN (
  SELECT householdId FROM purchases
  WHERE status = 'IN_STOCK' AND NOT frozen AND expirationDate = ${storedDate(date)})`;

const dueDaily = (at: number) => (hour: LocalHour) =>
  hour.hour === at
    ? [{ occasion: occasionOf(hour), condition: hasFoodExpiringOn(dayAfter(hour.date)) }]
    : [];

type Expiring = {
  productId: number;
  /** The food's name in the catalog, or else what somebody has called the product. */
  name: string;
  isFromCatalog: number;
  picture: string | null;
  day: string;
};

/** Returns the foods that expire between two days, the soonest first. */
const expiring = (householdId: number, from: string, to: string) =>
  all<Expiring>`
    SELECT productId, coalesce(coreIngredients.name, productName) AS name,
      coreIngredientId NOT NULL AS isFromCatalog, largeImageFile AS picture,
      min(expirationDate) AS day
    FROM purchases JOIN products ON products.id = productId
    LEFT JOIN coreIngredients ON coreIngredients.id = coreIngredientId
    WHERE householdId = ${householdId} AND status = 'IN_STOCK' AND NOT frozen
      AND expirationDate BETWEEN ${storedDate(from)} AND ${storedDate(to)}
    GROUP BY 2 ORDER BY day, purchases.id`;

/** Leaves out what members of the household have written or photographed. */
const withoutTyped = (foods: Expiring[]) =>
  foods
    .filter(({ isFromCatalog }) => isFromCatalog)
    .map(food => ({ ...food, picture: isUploaded(food.picture) ? null : food.picture }));

/** Returns what the household should eat today, and what it should eat soon. */
function expiringSoon({ householdId, timeZone }: User, occasion: string, at: number) {
  const { date } = localHourAt(timeZone, at);
  // A mail that could only be sent the next day would tell the same as the next one.
  if (dateOfOccasion(occasion) !== date) return undefined;
  const tomorrow = dayAfter(date);
  const soon = expiring(householdId, tomorrow, dayAfter(date, DAYS_MENTIONED));
  const first = soon.filter(({ day }) => day === storedDate(tomorrow));
  if (first.length === 0) return undefined;
  const title = `${pluralize(first.length, 'thing expires', 'things expire')} tomorrow`;
  return { title, soon, first, tomorrow };
}

const namesOf = (foods: Expiring[]) => formatList(foods.map(({ name }) => name));

const dayName = (day: string) =>
  new Date(day).toLocaleDateString('en-US', { weekday: 'long', timeZone: 'UTC' });

export const expiringFood = {
  EXPIRATION_REMINDER: {
    isWanted: sql`expiringPurchases`,
    dueAt: dueDaily(PUSH_AT),
    writePush(user, occasion, at) {
      const found = expiringSoon(user, occasion, at);
      if (!found) return undefined;
      const { title, first } = found;
      return {
        title,
        body: capitalize(namesOf(first)),
        data: { type: 'EXPIRATION_REMINDER', productId: String(first[0].productId) },
        // "Tomorrow" is wrong on a phone that is only switched on tomorrow.
        secondsValid: Math.floor((endOfDay(user.timeZone, at) - at) / 1000),
      };
    },
  },
  EXPIRING_MAIL: {
    ...untilSwitchedOff('expiringPurchasesEmailEnabled'),
    dueAt: dueDaily(MAIL_AT),
    writeMail(user, occasion, at) {
      const found = expiringSoon(user, occasion, at);
      if (!found) return undefined;
      const { title, tomorrow } = found;
      const told = user.emailConfirmed ? (foods: Expiring[]) => foods : withoutTyped;
      const [first, soon] = [told(found.first), told(found.soon)];
      return {
        subject: [title, namesOf(first)].filter(Boolean).join(': '),
        title,
        paragraphs: ['A good day to cook with what is still fresh.'],
        items: soon.slice(0, MOST_SHOWN).map(({ productId, name, picture, day }) => ({
          name: capitalize(name),
          note: `Expires ${day === storedDate(tomorrow) ? 'tomorrow' : `on ${dayName(day)}`}`,
          picture: picture && pictureAddress(picture),
          address: productLink(productId),
        })),
        button: { label: 'Open the pantry', address: pantryLink() },
      };
    },
  },
} satisfies Record<string, Kind>;
