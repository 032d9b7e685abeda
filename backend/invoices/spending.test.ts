import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import { userByEmail } from '../accounts/accounts.ts';
import { addRow, run } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import '../core/testing/testing.ts';
import { addConnection } from '../stores/connections.ts';
import { pastMonthOfUser } from './invoices.ts';
import { spendByCategory, spendByMonth, spendByStore } from './spending.ts';
import type { Invoice } from './tables.ts';

const [nora, sam] = ['nora', 'sam'].map(
  name => userByEmail(`${name}@larderix.example`) as User,
) as [User, User];

function buy(total: number, details: Partial<Invoice> = {}) {
  const now = new Date().toISOString();
  const invoiceId = addRow('invoices', {
    householdId: nora.householdId,
    storeName: 'Walmart',
    importSource: 'STORE',
    purchaseDate: now,
    recordedAt: now,
    total,
    ...details,
  });
  addRow('purchases', {
    householdId: nora.householdId,
    invoiceId,
    price: total - (details.tax ?? 0),
    status: 'PENDING',
    recordedAt: now,
  });
}

beforeEach(() => run('DELETE FROM invoices WHERE householdId = ?', nora.householdId));

const sumsOf = (user: User) => [
  pastMonthOfUser(user).totalCost,
  spendByStore(user).totalSpend,
  spendByCategory(user, '1w').totalSpend,
  spendByMonth(user).averageSpend,
];

test('all sums of the spending agree, and leave out what other members have hidden', () => {
  buy(10, { tax: 1 });
  const storeConnectionId = addConnection(sam, 1, { visibilityPreference: 0 });
  buy(5, { storeConnectionId, userId: sam.id });
  assert.deepEqual([sumsOf(nora), sumsOf(sam)], [Array(4).fill(10), Array(4).fill(15)]);
});

for (const [what, details, paid] of [
  ['an order with its taxes and delivery', { total: 14.5 }, 14.5],
  ['a coupon on the whole receipt', { total: 7, tax: 1 }, 7],
  ['an unreadable total', { total: null, tax: 1 }, 10],
  ['an unreadable name of the shop', { storeName: null }, 10],
  ['money that was given back', { total: -3 }, 0],
] as const) {
  test(`all sums of the spending agree with ${what}`, () => {
    buy(10, { tax: 0, ...details });
    assert.deepEqual(sumsOf(nora), Array(4).fill(paid));
  });
}

test('what is deleted from the pantry was paid nevertheless', () => {
  buy(10);
  run('DELETE FROM purchases WHERE householdId = ?', nora.householdId);
  assert.deepEqual(sumsOf(nora), Array(4).fill(10));
});

test('the spending of a period leaves out what was bought before', () => {
  const daysBefore = (days: number) => new Date(Date.now() - days * 86_400_000).toISOString();
  for (const [total, days] of [
    [1, 0],
    [10, 20],
    [100, 100],
    [1000, 300],
  ]) {
    buy(total, { purchaseDate: daysBefore(days) });
  }
  for (const spendBy of [spendByStore, spendByCategory]) {
    const sums = ['1w', '1m', '6m', '1y'].map(period => spendBy(nora, period).totalSpend);
    assert.deepEqual(sums, [1, 11, 111, 1111], spendBy.name);
  }
});

test('stores and categories have the same colours in every period', () => {
  const lastMonth = new Date(Date.now() - 20 * 86_400_000).toISOString();
  buy(10, { storeName: 'Kroger', tax: 6 });
  buy(100, { purchaseDate: lastMonth });
  for (const [spendBy, name] of [
    [spendByStore, 'Kroger'],
    [spendByCategory, 'Tax'],
  ] as const) {
    const [week, month] = ['1w', '1m'].map(period => {
      const entries: Record<string, string>[] = JSON.parse(spendBy(nora, period).data);
      const place = entries.findIndex(entry => Object.values(entry).includes(name));
      return { place, color: entries[place].hex_color };
    });
    assert.equal(week.place, 0);
    assert.deepEqual(month, { place: 1, color: week.color });
  }
});

test('a receipt that only tells the day belongs to the same month in every time zone', context => {
  context.mock.timers.enable({ apis: ['Date'], now: Date.parse('2031-05-15T12:00:00Z') });
  buy(10, { purchaseDate: '2031-05-01' });
  const { data } = spendByMonth({ ...nora, timeZone: 'America/New_York' });
  assert.equal(JSON.parse(data).at(-1).total, 10);
});

test('the average of a month leaves out the one that has just begun', context => {
  context.mock.timers.enable({ apis: ['Date'], now: Date.parse('2031-05-02T12:00:00Z') });
  for (const [total, purchaseDate] of [
    [300, '2031-03-10'],
    [500, '2031-04-10'],
    [10, '2031-05-01'],
  ] as const) {
    buy(total, { purchaseDate });
  }
  assert.equal(spendByMonth(nora).averageSpend, 400);
});

test('months begin at midnight in the user’s time zone', context => {
  context.mock.timers.enable({ apis: ['Date'], now: Date.parse('2031-05-15T12:00:00Z') });
  buy(10, { purchaseDate: '2031-05-01T02:00:00.000Z' });
  const [april, may] = [
    [10, 0],
    [0, 10],
  ];
  const lastTwo = (timeZone: string | null) =>
    JSON.parse(spendByMonth({ ...nora, timeZone }).data)
      .slice(-2)
      .map(({ total }: { total: number }) => total);
  assert.deepEqual(['America/New_York', 'Asia/Tokyo', null, 'Europe/Atlantis'].map(lastTwo), [
    april,
    may,
    may,
    may,
  ]);
});
