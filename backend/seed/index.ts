import { hashPassword } from '../accounts/passwords.ts';
import { one, transaction } from '../core/database.ts';
import { settings } from '../core/settings.ts';
import { seedAccounts } from './accounts.ts';
import { seedPantry } from './pantry.ts';
import { seedProducts } from './products.ts';

/** Fills a new database. Each feature adds its own seed here, after those it builds on. */
export async function seedDatabase() {
  if (one('SELECT 1 FROM users')) return;
  const passwordHash = await hashPassword(settings.seedPassword);
  transaction(() => {
    const people = seedAccounts(passwordHash);
    seedProducts();
    seedPantry(people);
  });
}
