import assert from 'node:assert/strict';
import { test } from 'node:test';
import { userByEmail } from '../accounts/accounts.ts';
import { addRow, run } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import { ask, idOf, signIn } from '../core/testing/testing.ts';

const tokens = await Promise.all([signIn('Nora'), signIn('Sam')]);

const medicalExpenses = () =>
  Promise.all(
    tokens.map(async token => {
      const { data } = await ask<{ me: { household: Record<string, number> } }>(
        token,
        '{ me { household { totalQmePurchaseValue annualQmePurchaseValue } } }',
      );
      return Object.values(data.me.household);
    }),
  );

test('medical expenses leave out what others hide, and a year ends at midnight where the user is', async t => {
  t.mock.timers.enable({ apis: ['Date'], now: Date.parse('2027-01-01T02:00:00Z') });
  run("UPDATE users SET timeZone = 'America/New_York'");
  const { id: userId, householdId } = userByEmail('nora@larderix.example') as User;
  run('DELETE FROM purchases WHERE householdId = ?', householdId);
  const bought = { householdId, userId, recordedAt: '2026-12-30T12:00:00Z' };
  const categoryId = idOf('productCategories', 'name', 'Health Care');
  const productId = addRow('products', { productName: 'Tablets', categoryId });
  for (const [price, keptPrivate] of [
    [10, false],
    [5, true],
  ] as const) {
    const invoiceId = addRow('invoices', { ...bought, importSource: 'STORE', keptPrivate });
    const purchase = { ...bought, invoiceId, productId, price, status: 'PENDING' };
    addRow('purchases', { ...purchase, purchaseDate: bought.recordedAt });
  }
  assert.deepEqual(await medicalExpenses(), [
    [15, 15],
    [10, 10],
  ]);
});
