import { userByEmail } from '../accounts/accounts.ts';
import { addRow, all, transaction } from '../core/database/database.ts';
import { daysAgo } from '../core/dates/daysAgo.ts';
import type { User } from '../core/graphql/context.ts';
import { assembleSchema } from '../core/graphql/schema.ts';
import { addCategory, categoriesOf, fileAlsoUnder } from '../pantry/categories.ts';
import { addPurchases } from '../pantry/purchases.ts';
import type { Product } from '../products/tables.ts';
import { people } from './accounts.ts';
import { seedDatabase } from './index.ts';
import { fillRecipes } from './recipes/manyRecipes.ts';

// Gives one household the pantry of a family that has bought everything here for two
// years, and cooks a lot:
//   npm run seed:large -w backend -- grace@larderix.example

const PRODUCTS = 10_000;
const IN_STOCK = 2_000;
const USED_UP = 8_000;
const PER_TRIP = 20;
const DAYS = 700;

const KINDS = ['Organic', 'Family Size', 'Classic', 'Farmhouse', 'Premium', 'Everyday', 'Selected'];
const BRANDS = [
  'Bluebell Farm',
  'Three Oaks',
  'Kettle & Crumb',
  'Northfold',
  'Marigold',
  'Fennimore',
];
const SHELVES = [
  'Garage Fridge',
  'Cellar',
  'Spice Rack',
  'Lunch Boxes',
  'Baking Drawer',
  'Camping Box',
  'Guest Room',
  'Holiday Stock',
  'Top Shelf',
  'Coffee Corner',
  'Kids’ Snacks',
];

/** Returns the items of a list again and again, in a fixed order that looks random. */
const taker = <Item>(items: Item[], step: number) => {
  let place = 0;
  return (count: number) =>
    Array.from({ length: count }, () => {
      place = (place + step) % items.length;
      return items[place];
    });
};

function fillCatalog() {
  const known = all<Product>`SELECT * FROM products WHERE NOT isDefault AND publishedById IS NULL`;
  const [{ total }] = all<{ total: number }>`SELECT count(*) AS total FROM products`;
  for (let number = 0; number < PRODUCTS - total; number++) {
    const { id, upc, productName, ...rest } = known[number % known.length];
    const round = Math.floor(number / known.length);
    const kind = KINDS[round % KINDS.length];
    const brand = BRANDS[Math.floor(round / KINDS.length) % BRANDS.length];
    const edition = Math.floor(round / KINDS.length / BRANDS.length);
    const sort = productName.includes(kind) ? '' : `${kind} `;
    const name = `${sort}${productName}${edition ? ` No. ${edition + 1}` : ''}`;
    addRow('products', { ...rest, productName: name, brand });
  }
}

function fillPantry(user: User) {
  for (const name of SHELVES) addCategory(user.householdId, { name, position: 8 });
  const shelves = categoriesOf(user.householdId).filter(({ isDefault }) => !isDefault);

  const nextProducts = taker(
    all<{ id: number; keeps: number | null }>`
      SELECT products.id, daysUntilExpired AS keeps FROM products
      LEFT JOIN coreIngredients ON coreIngredients.id = coreIngredientId WHERE NOT isDefault`,
    3607,
  );

  const trips = USED_UP / PER_TRIP;
  for (let trip = trips; trip > 0; trip--) {
    const boughtAt = daysAgo((trip / trips) * DAYS);
    const products = nextProducts(PER_TRIP).map(({ id }) => id);
    addPurchases(user, products, {
      purchaseDate: boughtAt,
      recordedAt: boughtAt,
      storeName: 'Kroger',
      status: 'CONSUMED',
      consumedAt: daysAgo((trip / trips) * DAYS * 0.9),
    });
  }

  // Fresh food was bought recently, and a few items have expired.
  const stock = nextProducts(IN_STOCK).map(({ id, keeps }, place) => ({
    id,
    days: Math.min((keeps ?? DAYS) * ((place % 21) / 20), DAYS),
  }));
  for (const [place, { id, days }] of stock.toSorted((a, b) => b.days - a.days).entries()) {
    const boughtAt = daysAgo(days);
    const frozen = place % 9 === 0;
    const purchases = addPurchases(user, [id], {
      purchaseDate: boughtAt,
      recordedAt: boughtAt,
      storeName: 'Kroger',
      availableQuantity: [1, 0.5, 2, 0.25][place % 4],
      frozen,
      frozenAt: frozen ? boughtAt : null,
    });
    if (place % 3 === 0) fileAlsoUnder(purchases, [shelves[place % shelves.length].id]);
  }
}

await assembleSchema();
await seedDatabase();
const email = process.argv[2] ?? people[0].email;
const user = userByEmail(email);
if (!user) throw new Error(`Nobody signs in as ${email}`);
transaction(() => {
  fillCatalog();
  fillPantry(user);
  fillRecipes(user);
});
console.log(`${email} has a large pantry and a thousand recipes now`);
