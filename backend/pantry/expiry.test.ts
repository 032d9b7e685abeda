import assert from 'node:assert/strict';
import { test } from 'node:test';
import { daysInFreezer, keepingOnceOpened } from '../foods/aboutFood.ts';
import { expiryOf, freezing, type Kept, keepingTime, writtenDate } from './expiry.ts';

const bought: Kept = {
  purchaseDate: '2024-03-01T18:30:00.000Z',
  recordedAt: '2024-03-02T08:00:00.000Z',
  frozen: 0,
  frozenAt: null,
  thawedAt: null,
  daysFrozen: 0,
  openedAt: null,
  manualExpiration: 0,
  dateBeforeFreezing: null,
  expirationDate: null,
};
const milk = { warning: 5, expired: 7 };

for (const [what, purchase, keeping, warning, expired] of [
  ['counts from the day it was bought', {}, milk, '03-06', '03-08'],
  ['counts from its arrival when no day is known', { purchaseDate: null }, milk, '03-07', '03-09'],
  ['keeps half a year more while frozen', { frozen: 1 }, milk, '09-02', '09-04'],
  [
    'what had expired before it was frozen stays expired',
    { frozen: 1, frozenAt: '2024-03-09T10:00:00.000Z' },
    milk,
    '03-06',
    '03-08',
  ],
  ['days in the freezer do not count', { daysFrozen: 10 }, milk, '03-16', '03-18'],
  [
    'a date set by hand stays, frozen or not',
    { manualExpiration: 1, expirationDate: '2024-04-01T00:00:00Z', frozen: 1 },
    milk,
    '03-30',
    '04-01',
  ],
  [
    'the date that is printed on a can is no guess, so the warning comes two weeks before',
    { manualExpiration: 1, expirationDate: '2024-04-15T00:00:00Z' },
    { warning: 500, expired: 730 },
    '04-01',
    '04-15',
  ],
] as const) {
  test(`expiry: ${what}`, () => {
    assert.deepEqual(expiryOf({ ...bought, ...purchase }, keeping, 180), {
      expirationWarning: `2024-${warning}T00:00:00Z`,
      expirationDate: `2024-${expired}T00:00:00Z`,
    });
  });
}

test('an opened can keeps for days, unless it was over before', () => {
  const open = { ...bought, openedAt: '2024-05-01T12:00:00.000Z' };
  const opened = { warning: 3, expired: 5 };
  const overIn = (keeping: typeof milk) =>
    expiryOf(open, keeping, 180, opened).expirationDate?.slice(0, 10);
  assert.equal(overIn({ warning: 500, expired: 730 }), '2024-05-06');
  assert.equal(overIn(milk), '2024-03-08');
  assert.deepEqual(keepingOnceOpened('vegetable broth'), opened);
  assert.deepEqual(keepingOnceOpened('chickpeas', 'sealed'), opened);
  assert.deepEqual(keepingOnceOpened('chickpeas'), opened);
  assert.equal(keepingOnceOpened('chickpeas', 'dry'), undefined);
  // Powder keeps for a month, and formula that is ready to drink for two days.
  assert.equal(keepingOnceOpened('infant formula', 'dry')?.expired, 30);
  assert.equal(keepingOnceOpened('infant formula')?.expired, 2);
});

test('food keeps as long as its ingredient or category says, and soap never expires', () => {
  const days = (warning: number | null, expired: number | null) => ({
    daysUntilExpirationWarning: warning,
    daysUntilExpired: expired,
  });
  assert.deepEqual(keepingTime(days(5, 7), { ...days(1, 2), canExpire: 1 }), milk);
  assert.deepEqual(keepingTime(days(null, null), { ...days(5, 7), canExpire: 1 }), milk);
  assert.equal(keepingTime(null, { ...days(5, 7), canExpire: 0 }), null);
  // Long-life milk, dried basil, chilled soup, fresh tuna, and chilled milk, which is nothing
  // special
  assert.deepEqual(keepingTime(days(5, 7), null, 'sealed'), { warning: 180, expired: 270 });
  assert.deepEqual(keepingTime(days(4, 6), null, 'dry'), { warning: 365, expired: 545 });
  assert.deepEqual(keepingTime(days(500, 730), null, 'chilled'), milk);
  const fish = { warning: 1, expired: 2 };
  assert.deepEqual(keepingTime(days(900, 1095), { ...days(1, 2), canExpire: 1 }, 'chilled'), fish);
  assert.deepEqual(keepingTime(days(5, 7), null, 'chilled'), milk);
  // Cooked chicken keeps longer than raw chicken, cooked ham as long as ham, and
  // leftover soup for days.
  const cooked = { warning: 2, expired: 4 };
  assert.deepEqual(keepingTime(days(1, 2), null, 'cooked'), cooked);
  assert.deepEqual(keepingTime(days(5, 7), null, 'cooked'), milk);
  assert.deepEqual(keepingTime(days(500, 730), null, 'leftover'), cooked);
  // Thawed soup keeps as long as leftovers, and thawed fish no longer than fresh fish.
  assert.deepEqual(keepingTime(days(500, 730), null, 'frozen'), cooked);
  assert.deepEqual(keepingTime(days(1, 2), null, 'frozen'), fish);
  assert.deepEqual(expiryOf(bought, null, 180), { expirationDate: null, expirationWarning: null });
});

test('bacon stays good in the freezer for a month, pancetta is bacon, and peas keep much longer', () => {
  const foods = ['bacon', 'pancetta', 'peas', 'cheddar', null];
  assert.deepEqual(
    foods.map(food => daysInFreezer(food)),
    [30, 30, 240, 180, 180],
  );
  assert.equal(daysInFreezer('peas', 'leftover'), 90);
});

test('freezing and thawing adds the days between, and doing it twice changes nothing', () => {
  const frozen = { ...bought, ...freezing(bought, true, '2024-03-03T10:00:00Z', 180) };
  assert.deepEqual(freezing(frozen, true, '2024-05-01T00:00:00Z', 180), {
    frozen: 1,
    frozenAt: '2024-03-03T10:00:00Z',
    daysFrozen: 0,
  });
  const out = freezing(frozen, false, '2024-03-13T09:00:00Z', 180);
  assert.deepEqual(out, { frozen: 0, thawedAt: '2024-03-13T09:00:00Z', daysFrozen: 10 });
});

test('a date set by hand moves by the time in the freezer, unless it was over', () => {
  const own = { ...bought, manualExpiration: 1, expirationDate: '2024-03-10T00:00:00Z' };
  const frozen = { ...own, ...freezing(own, true, '2024-03-03T10:00:00Z', 30) };
  assert.equal(frozen.expirationDate, '2024-04-09T00:00:00Z');
  const thawed = { ...frozen, ...freezing(frozen, false, '2024-03-23T10:00:00Z', 30) };
  assert.equal(thawed.expirationDate, '2024-03-30T00:00:00Z');
  const back = { ...thawed, ...freezing(thawed, true, '2024-03-23T11:00:00Z', 30) };
  assert.deepEqual(back, frozen, 'it was only taken out by mistake');
  const anew = { ...thawed, ...freezing(thawed, true, '2024-03-24T11:00:00Z', 30) };
  assert.equal(anew.expirationDate, '2024-04-29T00:00:00Z');
  const late = { ...own, ...freezing(own, true, '2024-03-11T10:00:00Z', 30) };
  assert.equal(late.expirationDate, own.expirationDate);
});

test('a written date must be a day that exists', () => {
  assert.equal(writtenDate('March 5th, 2024'), '2024-03-05T00:00:00Z');
  for (const text of ['', '2024-03-05', 'February 30th, 2024', 'Invalid Date']) {
    assert.equal(writtenDate(text), null, text);
  }
});
