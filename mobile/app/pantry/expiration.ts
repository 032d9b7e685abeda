import dayjs from '../core/utils/dayjs';
import { daysSince } from '../core/utils/dayKeys';
import type { Maybe } from '../core/utils/maybe';
import { pluralize } from '../core/utils/units';

const MILLISECONDS_PER_DAY = 86_400_000;

type KindOfFood = {
  name?: Maybe<string>;
  daysUntilExpirationWarning?: Maybe<number>;
  daysUntilExpired?: Maybe<number>;
};

/**
 * How long a kind of product usually keeps. Both numbers are days, although their names suggest
 * otherwise.
 */
export type ExpirationWindow = {
  expirationName: string;
  expirationWarning?: Maybe<number>;
  expirationDate?: Maybe<number>;
};

export function getExpirationWindow(
  product: Maybe<{ coreIngredient?: Maybe<KindOfFood>; category?: Maybe<KindOfFood> }>,
): ExpirationWindow {
  const kind = product?.coreIngredient ?? product?.category;
  return {
    expirationName: kind?.name ?? '',
    expirationWarning: kind?.daysUntilExpirationWarning,
    expirationDate: kind?.daysUntilExpired,
  };
}

const UNKNOWN = { expirationDate: null, expirationWarning: null };
const DAYS_OF_WARNING = { usual: 2, most: 14 };

type Dates = { expirationDate?: Maybe<string>; expirationWarning?: Maybe<string> };

const daysBetween = (from: Maybe<string>, to: Maybe<string>) =>
  from && to ? dayjs.utc(to).diff(dayjs.utc(from), 'day') : undefined;

/**
 * Returns the other dates of a purchase whose expiration date somebody has chosen, as the back end
 * will compute them: when to warn, and the dates if the food is then frozen or thawed.
 */
export function datesFollowing(
  expirationDate: string,
  { datesOnceMoved, ...before }: Dates & { datesOnceMoved?: Maybe<Dates> },
  isFrozen: boolean,
) {
  const daysBefore = daysBetween(before.expirationWarning, before.expirationDate);
  const warnedFor = Math.min(daysBefore ?? DAYS_OF_WARNING.usual, DAYS_OF_WARNING.most);
  const dayAfter = (days: number) =>
    dayjs.utc(expirationDate).add(days, 'day').format('YYYY-MM-DDTHH:mm:ss[Z]');
  const datesAfter = (days: number) => ({
    expirationDate: dayAfter(days),
    expirationWarning: dayAfter(days - warnedFor),
  });
  const gained = isFrozen ? 0 : daysBetween(before.expirationDate, datesOnceMoved?.expirationDate);
  return {
    expirationWarning: datesAfter(0).expirationWarning,
    datesOnceMoved: gained === undefined ? UNKNOWN : datesAfter(gained),
  };
}

type Bought = {
  purchaseDate?: Maybe<string>;
  recordedAt?: Maybe<string>;
  expirationDate?: Maybe<string>;
};

/**
 * Returns whether a purchase keeps as long as its kind of food usually does. Canned chicken and
 * opened tomatoes don't.
 */
export function keepsAsUsual(purchase: Bought, { expirationDate: usualDays }: ExpirationWindow) {
  const { purchaseDate, recordedAt, expirationDate } = purchase;
  const bought = Date.parse(purchaseDate ?? recordedAt ?? '');
  const days = (Date.parse(expirationDate ?? '') - bought) / MILLISECONDS_PER_DAY;
  // The time of the day at which it was bought doesn't matter.
  return !!usualDays && Math.abs(days - usualDays) <= 1;
}

/** Returns the days until or since an expiration date as text, and nothing on that day itself. */
export function getExpirationString(expirationDate: Maybe<string>) {
  const days = daysSince(new Date(`${expirationDate?.split('T')[0]}T00:00`));
  if (days > 0) return `Expired ${pluralize(days, 'day')} ago*`;
  if (days < 0) return `Expires within ${pluralize(-days, 'day')}*`;
  return '';
}

/**
 * Formats an expiration date. It is sent as midnight in UTC, so other time zones must not be
 * applied.
 */
export const formatExpirationDate = (date: Maybe<string>, pattern: string) =>
  date ? dayjs.utc(date).format(pattern) : '';
