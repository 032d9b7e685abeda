import { hashPassword } from '../accounts/passwords.ts';
import { one, transaction } from '../core/database.ts';
import { settings } from '../core/settings.ts';
import { seedAccounts } from './accounts.ts';
import { seedPantry } from './pantry.ts';
import { fillShelves, seedProducts } from './products.ts';
import { seedRecipes } from './recipes/seedRecipes.ts';

/** Fills a new database. Each feature adds its own seed here, after those it builds on. */
export async function seedDatabase() {
  if (!one('SELECT 1 FROM users')) await seedEverybody();
  // A database from before there were recipes gets them with the food that they need.
  if (!one('SELECT 1 FROM courses')) {
    transaction(() => {
      fillShelves();
      seedRecipes();
    });
  }
}

async function seedEverybody() {
  const passwordHash = await hashPassword(settings.seedPassword);
  transaction(() => {
    const people = seedAccounts(passwordHash);
    seedProducts();
    seedPantry(people);
  });
}
