import { randomBytes } from 'node:crypto';
import { jwtVerify, SignJWT } from 'jose';
import { all, run, transaction } from '../core/database/database.ts';
import { defineTables } from '../core/database/databaseUpdates.ts';

// The part of a retailer that other programs use to shop in a customer's name.

/** The quantity of each product, by the retailer's id of it. */
export type Quantities = Record<string, number>;

defineTables(`
  CREATE TABLE shopCarts (
    shop TEXT NOT NULL,
    customer TEXT NOT NULL,
    offerId TEXT NOT NULL,
    quantity INTEGER NOT NULL,
    PRIMARY KEY (shop, customer, offerId)
  ) WITHOUT ROWID;
`);

/** A new key at each start of the server, so that tokens expire then. */
const key = randomBytes(32);

type Purpose = 'cart' | 'code';

export const tokenFor = (shop: string, customer: string, purpose: Purpose = 'cart') =>
  new SignJWT()
    .setProtectedHeader({ alg: 'HS256' })
    .setAudience(`${shop} ${purpose}`)
    .setSubject(customer)
    .setExpirationTime(purpose === 'code' ? '5 minutes' : '1 hour')
    .sign(key);

/** Returns the customer for whom this shop made the token, if the token is still valid. */
export async function customerOf(shop: string, token: string, purpose: Purpose = 'cart') {
  try {
    const options = { algorithms: ['HS256'], audience: `${shop} ${purpose}` };
    return (await jwtVerify(token, key, options)).payload.sub;
  } catch {
    return undefined;
  }
}

/** Returns the account in a `Cookie` header of a retailer's own page. */
export const customerIn = (cookies: string) => /(?:^|; ?)customer=([^;]+)/.exec(cookies)?.[1];

export const readCart = (shop: string, customer: string): Quantities =>
  Object.fromEntries(
    all<{ offerId: string; quantity: number }>`
      SELECT offerId, quantity FROM shopCarts WHERE shop = ${shop} AND customer = ${customer}
      ORDER BY offerId`.map(({ offerId, quantity }) => [offerId, quantity]),
  );

export const writeCart = (shop: string, customer: string, quantities: Quantities) =>
  transaction(() => {
    run`DELETE FROM shopCarts WHERE shop = ${shop} AND customer = ${customer}`;
    for (const [offerId, quantity] of Object.entries(quantities)) {
      run`INSERT INTO shopCarts VALUES (${shop}, ${customer}, ${offerId}, ${quantity})`;
    }
  });
