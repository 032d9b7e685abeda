import assert from 'node:assert/strict';
import { test } from 'node:test';
import '../core/testing/testing.ts';
import { all, db, run } from '../core/database/database.ts';
import { AISLES } from '../products/groceries.ts';
import { sortAisles } from './products.ts';

const aisles = () =>
  all<{ id: number; name: string }>('SELECT id, name FROM productCategories WHERE parentId IS NULL')
    .toSorted((one, other) => (String(one.id) < String(other.id) ? -1 : 1))
    .map(({ name }) => name);

const shelves = () =>
  all(
    `SELECT products.id, aisles.name FROM products
     JOIN productCategories AS shelves ON shelves.id = categoryId
     JOIN productCategories AS aisles ON aisles.id = shelves.parentId`,
  );

test('the aisles of an earlier database are sorted, and every product stays in its aisle', () => {
  assert.deepEqual(aisles(), AISLES);
  const shelvesBefore = shelves();

  db.exec('PRAGMA foreign_keys = OFF');
  run("UPDATE productCategories SET id = 5 WHERE name = 'Dairy'");
  run('UPDATE productCategories SET parentId = 5 WHERE parentId = 104');
  run(
    'UPDATE shoppingListItems SET categoryId = 5 WHERE id = (SELECT min(id) FROM shoppingListItems)',
  );
  assert.equal(aisles().at(-1), 'Dairy');
  sortAisles();

  assert.deepEqual(aisles(), AISLES);
  assert.deepEqual(shelves(), shelvesBefore);
  assert.deepEqual(all('PRAGMA foreign_key_check'), []);
});
