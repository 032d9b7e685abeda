import dayjs from 'dayjs';
import advancedFormat from 'dayjs/plugin/advancedFormat.js';
import customParseFormat from 'dayjs/plugin/customParseFormat.js';
import utc from 'dayjs/plugin/utc.js';
import type { KeepingTime, Packaging } from '../foods/aboutFood.ts';
import type { Purchase } from './tables.ts';

dayjs.extend(utc);
dayjs.extend(customParseFormat);
dayjs.extend(advancedFormat);

// How long food keeps:
// - The core ingredient decides, or else the product's category. Products that can't
//   expire have no dates.
// - Canned and dried food keeps longer than fresh food, chilled soup less long than soup in cans,
//   and leftovers, cut fruit and what was sold frozen and has thawed only for days.
// - The days count from the purchase, without those in the freezer.
// - While food is frozen, it keeps for months longer, unless it had expired before.
// - What is sold sealed, such as canned food, keeps only a few days once it is opened.
// - A date that a user has set isn't changed, except by the time in the freezer.

const WARNING_DAYS_BEFORE_OWN_DATE = 2;
/**
 * How long a can keeps is a guess, so its warning comes months earlier. A printed date isn't one.
 */
const MOST_WARNING_DAYS_BEFORE_OWN_DATE = 14;

export type Days = { daysUntilExpirationWarning: number | null; daysUntilExpired: number | null };

/** Unopened cans keep at least as long, whatever is in them. */
const SEALED: KeepingTime = { warning: 180, expired: 270 };
/** Dried herbs. Other dry food keeps even longer. */
const DRY: KeepingTime = { warning: 365, expired: 545 };
/**
 * What keeps longer than this usually stands in a cupboard. Sold chilled, it is eaten soon, and
 * fresh tuna as soon as other fish.
 */
const LONGEST_CHILLED = 180;
const CHILLED: KeepingTime = { warning: 5, expired: 7 };
/** Leftovers, thawed food, and cooked meat, which keeps longer than raw meat. */
const COOKED: KeepingTime = { warning: 2, expired: 4 };

function timeOf(days?: Days | null): KeepingTime | null {
  if (days?.daysUntilExpired == null) return null;
  const { daysUntilExpired: expired, daysUntilExpirationWarning: warning } = days;
  return { warning: warning ?? expired, expired };
}

const shorter = (one: KeepingTime, other: KeepingTime) =>
  other.expired < one.expired ? other : one;
const longer = (one: KeepingTime, other: KeepingTime) =>
  other.expired > one.expired ? other : one;

export function keepingTime(
  ingredient?: Days | null,
  category?: (Days & { canExpire: number }) | null,
  packaging?: Packaging,
): KeepingTime | null {
  if (category && !category.canExpire) return null;
  if (packaging === 'leftover') return COOKED;
  const usual = timeOf(ingredient) ?? timeOf(category);
  if (!usual) return null;
  if (packaging === 'cooked') return longer(usual, COOKED);
  if (packaging === 'frozen') return shorter(usual, COOKED);
  if (packaging === 'sealed') return longer(usual, SEALED);
  if (packaging === 'dry') return longer(usual, DRY);
  if (packaging === 'chilled' && usual.expired > LONGEST_CHILLED) {
    return shorter(timeOf(category) ?? CHILLED, CHILLED);
  }
  return usual;
}

export type Kept = Pick<
  Purchase,
  | 'purchaseDate'
  | 'recordedAt'
  | 'frozen'
  | 'frozenAt'
  | 'thawedAt'
  | 'daysFrozen'
  | 'openedAt'
  | 'manualExpiration'
  | 'dateBeforeFreezing'
  | 'expirationDate'
>;

const startOfDay = (moment: dayjs.Dayjs) =>
  moment.startOf('day').format('YYYY-MM-DD[T]00:00:00[Z]');

export function expiryOf(
  purchase: Kept,
  keeping: KeepingTime | null,
  daysInFreezer: number,
  onceOpened?: KeepingTime,
) {
  if (purchase.manualExpiration && purchase.expirationDate) {
    const daysOfWarning = keeping
      ? Math.min(keeping.expired - keeping.warning, MOST_WARNING_DAYS_BEFORE_OWN_DATE)
      : WARNING_DAYS_BEFORE_OWN_DATE;
    const date = dayjs.utc(purchase.expirationDate);
    return {
      expirationDate: purchase.expirationDate,
      expirationWarning: startOfDay(date.subtract(daysOfWarning, 'day')),
    };
  }
  if (!keeping) return { expirationDate: null, expirationWarning: null };
  const after = (start: string, { warning, expired }: KeepingTime, daysGained: number) => {
    const day = dayjs.utc(start);
    return {
      expirationDate: startOfDay(day.add(expired + daysGained, 'day')),
      expirationWarning: startOfDay(day.add(warning + daysGained, 'day')),
    };
  };
  const datesWith = (daysGained: number) => {
    const sealed = after(purchase.purchaseDate ?? purchase.recordedAt, keeping, daysGained);
    if (!purchase.openedAt || !onceOpened) return sealed;
    const opened = after(purchase.openedAt, onceOpened, daysGained);
    return opened.expirationDate < sealed.expirationDate ? opened : sealed;
  };
  const unfrozen = datesWith(purchase.daysFrozen);
  const wasGood = (purchase.frozenAt ?? '') < unfrozen.expirationDate;
  return purchase.frozen && wasGood ? datesWith(purchase.daysFrozen + daysInFreezer) : unfrozen;
}

const later = (date: string, days: number) => startOfDay(dayjs.utc(date).add(days, 'day'));

/** Somebody who is further west may thaw it on the day before. */
const daysBetween = (start: string | null, end: string) =>
  Math.max(dayjs.utc(end).startOf('day').diff(dayjs.utc(start).startOf('day'), 'day'), 0);

/** Returns the changes of a purchase that is put into the freezer or taken out of it. */
export function freezing(purchase: Kept, wanted: boolean, now: string, daysInFreezer: number) {
  const { frozen, frozenAt, thawedAt, daysFrozen, expirationDate, dateBeforeFreezing } = purchase;
  if (Boolean(frozen) === wanted) return { frozen, frozenAt, daysFrozen };
  if (wanted) {
    // Back in the freezer on the same day, it has never thawed.
    const isBack = frozenAt && thawedAt?.slice(0, 10) === now.slice(0, 10);
    const since = isBack ? frozenAt : now;
    const daysInside = isBack ? daysBetween(frozenAt, thawedAt) : 0;
    const ownDate =
      purchase.manualExpiration && expirationDate ? later(expirationDate, -daysInside) : null;
    return {
      frozen: 1,
      frozenAt: since,
      thawedAt: null,
      daysFrozen: daysFrozen - daysInside,
      ...(ownDate &&
        ownDate > since && {
          dateBeforeFreezing: ownDate,
          expirationDate: later(ownDate, daysInFreezer),
        }),
    };
  }
  const daysInside = daysBetween(frozenAt, now);
  return {
    frozen: 0,
    thawedAt: now,
    daysFrozen: daysFrozen + daysInside,
    ...(dateBeforeFreezing && {
      dateBeforeFreezing: null,
      expirationDate: later(dateBeforeFreezing, daysInside),
    }),
  };
}

const LONGEST_DATE = 40;

/**
 * Reads a date such as "March 5th, 2024". Returns null for any other text, and for days that don't
 * exist.
 */
export function writtenDate(text: string) {
  // Reading a text with thousands of digits as a date takes very long.
  if (text.length > LONGEST_DATE) return null;
  const date = dayjs.utc(text.trim(), 'MMMM Do, YYYY', true);
  return date.isValid() ? startOfDay(date) : null;
}
