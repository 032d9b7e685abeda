import type { ShopOrder } from './orders.ts';
import type { Answer } from './site.ts';

const SLOW_MS = 3000;
const SILENCE_MS = 300_000;

/** What a retailer can do with a request about orders. */
const MOODS = {
  slow: answer => ({ ...answer, delayMs: SLOW_MS }),
  /** A delay that is short enough for tests in which the application's own pauses are shortened. */
  delayed: answer => ({ ...answer, delayMs: SLOW_MS / 10 }),
  captcha: () => ({ body: '<html><script src="/captcha/captcha.js"></script></html>' }),
  busy: () => ({ status: 429, body: 'Too many requests' }),
  broken: () => ({ status: 500, body: 'Something went wrong' }),
  changed: () => ({ body: '<html><h1>Welcome to our new look</h1></html>' }),
  forbidden: () => ({ status: 403, body: 'Forbidden' }),
  /** Nobody waits that long. */
  silent: answer => ({ ...answer, delayMs: SILENCE_MS }),
} satisfies Record<string, (answer: Answer) => Answer>;

/** Unusual histories of orders. */
const HISTORIES = {
  /** The newest order is in the list twice. */
  twice: orders => [orders[0], ...orders],
  /** All orders were made online. */
  online: orders => orders.filter(({ inStore }) => !inStore),
} satisfies Record<string, (orders: ShopOrder[]) => ShopOrder[]>;

/** The session has expired. Opening the site again renews it. */
const EXPIRED = 'expired';
/** The customer has chosen a new password: all sessions have ended, and the former one is refused. */
const LOCKED = 'locked';

type Mood = keyof typeof MOODS | keyof typeof HISTORIES | typeof EXPIRED | typeof LOCKED;

const isMood = (text: string): text is Mood =>
  [EXPIRED, LOCKED].includes(text) || Object.hasOwn(MOODS, text) || Object.hasOwn(HISTORIES, text);

/** Moods that only affect one answer. */
const ONCE: Mood[] = [EXPIRED, 'slow', 'delayed'];

const moods = new Map<string, { mood: Mood; after: number }>();

/**
 * Sets the mood for an account, at once or after the given number of answers. Without a mood, the
 * retailers answer normally again.
 */
export function setMood(account: string, mood?: string, after = 0) {
  if (mood && isMood(mood)) moods.set(account, { mood, after });
  else moods.delete(account);
}

/** The name of an account can also begin with its mood, for trying it without this function. */
export function moodFor(account: string): Mood | undefined {
  const set = moods.get(account);
  if (set && ONCE.includes(set.mood) && set.after === 0) moods.delete(account);
  if (set) return set.after-- > 0 ? undefined : set.mood;
  const [, beginning] = /^([a-z]+)/.exec(account) ?? [];
  return isMood(beginning ?? '') ? (beginning as Mood) : undefined;
}

export const isExpired = (mood?: Mood) => mood === EXPIRED;

export const isLocked = (account: string) => moods.get(account)?.mood === LOCKED;

export const inMood = (mood: Mood | undefined, answer: Answer): Answer =>
  (MOODS as Record<string, (answer: Answer) => Answer>)[mood ?? '']?.(answer) ?? answer;

export const historyIn = (mood: Mood | undefined, orders: ShopOrder[]): ShopOrder[] =>
  (HISTORIES as Record<string, (orders: ShopOrder[]) => ShopOrder[]>)[mood ?? '']?.(orders) ??
  orders;
