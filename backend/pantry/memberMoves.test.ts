import assert from 'node:assert/strict';
import { test } from 'node:test';
import { createUser, userById } from '../accounts/accounts.ts';
import {
  createHousehold,
  joinHousehold,
  leaveHousehold,
  removeMember,
} from '../accounts/households.ts';
import { addRow, column, count, db, run, transaction } from '../core/database/database.ts';
import { withoutLimits } from '../core/database/rowLimits.ts';
import type { User } from '../core/graphql/context.ts';
import '../core/testing/testing.ts';
import { finishEarlierMoves } from './memberMoves.ts';
import { addPurchases } from './purchases.ts';

const newUser = () => createUser({ householdId: createHousehold('Home'), isRegistered: 0 });
const renewed = ({ id }: User) => userById(id) as User;

const daysAgo = (days: number) => new Date(Date.now() - days * 86_400_000).toISOString();

function join(member: User, host: User) {
  joinHousehold(renewed(member), renewed(host).householdId);
  run`UPDATE users SET joinedHouseholdAt = ${daysAgo(1)} WHERE id = ${member.id}`;
}

/** Adds a purchase from each source, before or since the day on which somebody joined. */
function shop(
  member: User,
  when: 'before' | 'since',
  ...sources: ('typed' | 'STORE' | 'RECEIPT_SCAN')[]
) {
  const { id: userId, householdId } = renewed(member);
  const recordedAt = daysAgo(when === 'before' ? 2 : 0);
  for (const source of sources) {
    const harvestedName = `${when} ${source}`;
    const invoiceId =
      source === 'typed'
        ? null
        : addRow('invoices', {
            householdId,
            userId,
            storeId: 1,
            storeName: harvestedName,
            orderId: source === 'STORE' ? `${userId} ${when}` : null,
            importSource: source,
            recordedAt,
          });
    addPurchases(renewed(member), [1], { harvestedName, recordedAt, invoiceId });
  }
}

/** Returns what is in the pantry, and of what there is an invoice. */
const heldBy = (member: User) => ({
  purchases: column(
    'SELECT harvestedName FROM purchases WHERE householdId = ? ORDER BY 1',
    renewed(member).householdId,
  ),
  invoices: column(
    'SELECT storeName FROM invoices WHERE householdId = ? ORDER BY 1',
    renewed(member).householdId,
  ),
});

test('who is removed keeps what they brought and what their stores bring, and the others keep the rest', () => {
  const [host, guest] = [newUser(), newUser()];
  shop(host, 'before', 'typed');
  shop(guest, 'before', 'typed', 'STORE', 'RECEIPT_SCAN');
  join(guest, host);
  shop(guest, 'since', 'typed', 'STORE', 'RECEIPT_SCAN');

  removeMember(renewed(guest));
  assert.deepEqual(heldBy(guest), {
    purchases: ['before RECEIPT_SCAN', 'before STORE', 'before typed', 'since STORE'],
    invoices: ['before RECEIPT_SCAN', 'before STORE', 'since STORE'],
  });
  assert.deepEqual(heldBy(host), {
    purchases: ['before typed', 'since RECEIPT_SCAN', 'since typed'],
    invoices: ['since RECEIPT_SCAN'],
  });

  join(guest, host);
  removeMember(renewed(host));
  assert.deepEqual(heldBy(host).purchases, [], 'who founded the household has brought nothing');
});

test('who leaves for an empty household still keeps what they brought', () => {
  const [host, guest] = [newUser(), newUser()];
  shop(guest, 'before', 'typed', 'RECEIPT_SCAN');
  join(guest, host);
  shop(guest, 'since', 'typed', 'STORE');
  leaveHousehold(renewed(guest));
  assert.deepEqual(heldBy(guest), {
    purchases: ['before RECEIPT_SCAN', 'before typed'],
    invoices: ['before RECEIPT_SCAN'],
  });
  const left = ['since STORE', 'since typed'];
  assert.deepEqual(heldBy(host).purchases, left);

  joinHousehold(renewed(guest), renewed(host).householdId);
  removeMember(renewed(guest));
  assert.deepEqual(heldBy(host).purchases, left, 'what has stayed once isn’t theirs any more');

  leaveHousehold(renewed(guest));
  assert.deepEqual(heldBy(guest).purchases, [], 'nobody else stays with them');
});

test('the last member takes along what former members have left, and keeps it', () => {
  const [founder, heir, next] = [newUser(), newUser(), newUser()];
  join(heir, founder);
  shop(founder, 'before', 'typed', 'STORE', 'RECEIPT_SCAN');
  leaveHousehold(renewed(founder));
  const left = {
    purchases: ['before RECEIPT_SCAN', 'before STORE', 'before typed'],
    invoices: ['before RECEIPT_SCAN', 'before STORE'],
  };
  join(heir, next);
  assert.deepEqual(heldBy(heir), left);
  removeMember(renewed(heir));
  assert.deepEqual(heldBy(heir), left);
});

/** Gives somebody so many purchases from before they joined anybody. */
const fillPantry = ({ id, householdId }: User, number: number) =>
  run`
    WITH RECURSIVE numbers(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM numbers WHERE i < ${number})
    INSERT INTO purchases (householdId, userId, productId, recordedAt)
    SELECT ${householdId}, ${id}, 1, ${daysAgo(2)} FROM numbers`;

const numberIn = (householdId: number) =>
  count('FROM purchases WHERE householdId = ?', householdId);
const numberOf = (member: User) => numberIn(renewed(member).householdId);

test('who brings more than a household can hold stays where they are', () => {
  const [host, guest] = [newUser(), newUser()];
  for (const user of [host, guest]) fillPantry(user, 10_001);
  assert.throws(() => join(guest, host), /up to 20,000 purchases/);
  assert.equal(numberOf(guest), 10_001);
});

test('who leaves more products than a household can have now may move all the same', () => {
  const [host, guest, housemate] = [newUser(), newUser(), newUser()];
  join(housemate, guest);
  const { householdId } = guest;
  const buyJam = () => {
    const productId = addRow('products', { productName: 'Jam', publishedById: guest.id });
    addRow('purchases', { householdId, productId, recordedAt: daysAgo(0) });
  };
  transaction(() => withoutLimits(() => Array.from({ length: 5001 }, buyJam)));
  join(guest, host);
  assert.equal(count('FROM products WHERE publishedById = ?', housemate.id), 5001);
});

test('a move that was under way when the server was updated is finished', () => {
  const [host, guest] = [newUser(), newUser()];
  const { householdId: home } = guest;
  fillPantry(guest, 3000);
  // Earlier versions left such rows when they were stopped after the first purchases.
  db.exec(
    'CREATE TABLE unfinishedMoves (id, userId, fromHousehold, toHousehold, joinedAt, purchases)',
  );
  run`UPDATE users SET householdId = ${host.householdId} WHERE id = ${guest.id}`;
  run`
    UPDATE purchases SET householdId = ${host.householdId} WHERE userId = ${guest.id}
    AND id % 3 = 0`;
  run`
    INSERT INTO unfinishedMoves
    VALUES (1, ${guest.id}, ${home}, ${host.householdId}, NULL, 'taken along')`;
  for (const _ of ['at the first start', 'and at the next']) finishEarlierMoves();
  assert.deepEqual([numberOf(host), numberIn(home)], [3000, 0]);
  assert.equal(count('FROM households WHERE id = ?', home), 0);
});
