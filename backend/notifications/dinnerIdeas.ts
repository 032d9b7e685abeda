import { allergensOfMembers } from '../accounts/allergens.ts';
import { all, one } from '../core/database/database.ts';
import { sql } from '../core/database/sql.ts';
import { DAY_MS } from '../core/dates/durations.ts';
import { storedDate } from '../core/dates/localDate.ts';
import { dayAfter, localHourAt } from '../core/dates/localHours.ts';
import type { Household, User } from '../core/graphql/context.ts';
import { pictureAddress } from '../core/web/ownAddress.ts';
import { avoidedBy } from '../foods/aboutFood.ts';
import { foundBy } from '../recipes/recipeSearch.ts';
import { pantryLink, recipeLink } from './applicationLinks.ts';
import { dateOfOccasion, type Kind, occasionOf } from './kind.ts';
import { formatList, pluralize } from './wording.ts';

/** Early enough to thaw something, or to buy what is missing on the way home. */
const MAIL_AT = 14;
const IDEAS = 3;
const DAYS_TO_USE_UP = 3;
const LONGEST_MINUTES = 120;
/** The ideas change from day to day, among so many dinners. */
const COMPLETE = 100;
const INCOMPLETE = 4 * IDEAS;
/**
 * A young pantry is enough for one or two dinners. They come again after so many days,
 * instead of every day.
 */
const DAYS_BETWEEN = 3;

type Idea = {
  id: number;
  title: string;
  imageFile: string | null;
  timeSeconds: number | null;
  /** JSON */
  usedUp: string;
};

/**
 * A search trusts the household to know what is in its own recipes. An idea that nobody
 * has asked for doesn't.
 */
const surelyFreeOf = (allergens: string[]) => sql`id NOT IN (
  SELECT recipeId FROM recipeTags WHERE kind = 'UNSURE_ALLERGEN' AND name IN ${allergens})`;

/** Recipes that came with the application, and not from its users. */
const OF_THE_SERVICE = sql`id IN (SELECT id FROM recipes WHERE publishedById IS NULL)`;

/**
 * Returns dinners that everybody at the table can eat, and for which everything is in the pantry,
 * or else as much as possible. Those that use up what expires soon come first.
 */
function dinnersFor(user: User, date: string, isAllThere: boolean) {
  const household = one<Household>`SELECT * FROM households WHERE id = ${user.householdId}`;
  if (!household) return [];
  const { diets = [], foods = [] } = avoidedBy(user);
  const allergens = allergensOfMembers(household.id);
  const dinners = foundBy(
    {
      cookNowFilter: isAllThere,
      maxTime: LONGEST_MINUTES + 1,
      courseFilters: ['Main Dishes', 'Soups', 'Salads'],
      allergyFilters: allergens,
      dietFilters: diets,
      dislikedIngredientsFilters: foods,
    },
    user,
    household,
  );
  return all<Idea>`
    SELECT recipes.id, title, imageFile, timeSeconds, (
      SELECT json_group_array(DISTINCT name) FROM recipeIngredients
      JOIN coreIngredients ON coreIngredients.id = coreIngredientId
      WHERE recipeId = recipes.id AND coreIngredientId IN (
        SELECT coreIngredientId FROM purchases JOIN products ON products.id = productId
        WHERE householdId = ${household.id} AND status = 'IN_STOCK' AND NOT frozen
          AND expirationDate > ${storedDate(date)}
          AND expirationDate <= ${storedDate(dayAfter(date, DAYS_TO_USE_UP))})
    ) AS usedUp
    FROM (
      SELECT id FROM (${dinners}) WHERE sortKey < 0 AND ${surelyFreeOf(allergens)}
        AND (${user.emailConfirmed} OR ${OF_THE_SERVICE})
      ORDER BY sortKey LIMIT ${isAllThere ? COMPLETE : INCOMPLETE}
    ) AS found
    JOIN recipes ON recipes.id = found.id
    ORDER BY json_array_length(usedUp) DESC, recipes.id`;
}

/** Begins the list at another place each day, so that the ideas don't repeat. */
function startingOn<Item>(date: string, items: Item[]) {
  const start = ((Date.parse(date) / DAY_MS) * IDEAS) % (items.length || 1);
  return [...items.slice(start), ...items.slice(0, start)];
}

function ideasAmong(dinners: Idea[], date: string) {
  const { fresh = [], other = [] } = Object.groupBy(dinners, ({ usedUp }) =>
    usedUp === '[]' ? 'other' : 'fresh',
  );
  return [...startingOn(date, fresh), ...startingOn(date, other)].slice(0, IDEAS);
}

/** Returns those of the dinners whose turn it is. On some days, that is none. */
function takingTurns(dinners: Idea[], date: string) {
  const today = (Date.parse(date) / DAY_MS) % DAYS_BETWEEN;
  return dinners.filter(({ id }) => id % DAYS_BETWEEN === today).slice(0, IDEAS);
}

/** Returns today's dinners for which everything is at home, and others that complete the mail. */
function ideasFor(user: User, date: string) {
  const complete = dinnersFor(user, date, true);
  if (complete.length >= IDEAS * DAYS_BETWEEN) {
    return { complete: ideasAmong(complete, date), incomplete: [] };
  }
  const known = new Set(complete.map(({ id }) => id));
  const others = dinnersFor(user, date, false).filter(({ id }) => !known.has(id));
  const ready = takingTurns(complete, date);
  return { complete: ready, incomplete: ideasAmong(others, date).slice(0, IDEAS - ready.length) };
}

function introduce(complete: Idea[], incomplete: Idea[]) {
  if (incomplete.length === 0) return 'You have everything for these at home.';
  const start =
    complete.length > 0
      ? `You have everything at home for ${formatList(complete.map(({ title }) => title))}.`
      : 'These use what you have at home.';
  return `${start} The rest can go on your shopping list.`;
}

function noteOn({ timeSeconds, usedUp }: Idea) {
  const foods: string[] = JSON.parse(usedUp);
  const notes = [
    timeSeconds && pluralize(Math.round(timeSeconds / 60), 'minute'),
    foods.length > 0 && `uses up your ${formatList(foods)}`,
  ];
  return notes.filter(Boolean).join(' · ');
}

export const dinnerIdeas = {
  DINNER_IDEAS_MAIL: {
    isWanted: sql`dinnerNowWeekdays <> '[]'`,
    setting: { name: 'Ideas For Dinner', off: { removedWeekdays: [0, 1, 2, 3, 4, 5, 6] } },
    dueAt: hour =>
      hour.hour === MAIL_AT
        ? [
            {
              occasion: occasionOf(hour),
              condition: sql`${hour.weekday} IN (SELECT value FROM json_each(dinnerNowWeekdays))`,
            },
          ]
        : [],
    writeMail(user, occasion, at) {
      const { date } = localHourAt(user.timeZone, at);
      // Nobody cooks yesterday's dinner.
      if (dateOfOccasion(occasion) !== date) return undefined;
      const { complete, incomplete } = ideasFor(user, date);
      const ideas = [...complete, ...incomplete];
      if (ideas.length === 0) return undefined;
      return {
        subject: `Tonight: ${formatList(ideas.map(({ title }) => title))}`,
        title: 'Ideas for dinner tonight',
        paragraphs: [introduce(complete, incomplete)],
        items: ideas.map(idea => ({
          name: idea.title,
          note: noteOn(idea),
          picture: idea.imageFile && pictureAddress(idea.imageFile),
          address: recipeLink(idea.id, idea.title),
        })),
        button: { label: 'Open Larderix', address: pantryLink() },
      };
    },
  },
} satisfies Record<string, Kind>;
