import assert from 'node:assert/strict';
import { test } from 'node:test';
import { receiptIn } from './receipt.ts';

/**
 * Makes rows as the text recognition returns them. The text behind a tilde is what it read when it
 * looked at the price again.
 */
const receipt = (...rows: string[]) =>
  receiptIn(
    rows.map(row => {
      const [text, priceAgain] = row.split(' ~ ');
      const words = text
        .split(' ')
        .map(word => ({ text: word, left: 0, right: 0, top: 0, bottom: 0 }));
      return { words, priceAgain };
    }),
  );

const short = (...rows: string[]) =>
  receipt(...rows).lines.map(({ text, quantity, unit = '', price, discount, isUnsure }) =>
    [
      `${quantity}${unit} ${text} ${price}`,
      discount ? `-${discount}` : '',
      isUnsure ? '?' : '',
    ].join(''),
  );

const cases: [what: string, rows: string[], lines: string[]][] = [
  [
    'codes and tax letters are no name',
    ['E 3953078 ORG EGGS 24CT 7.99 A', 'RICE 2LB 005945465797 F 3.42 N'],
    ['1 ORG EGGS 24CT 7.99', '1 RICE 2LB 3.42'],
  ],
  [
    'weighed below its name, with the price there',
    ['BANANAS 006303720112 F', '2.31 1b @ 0.59/1b 1.36 N'],
    ['2.31lb BANANAS 1.36'],
  ],
  [
    'counted above its name',
    ['2 @ 4.49', 'SPARKLING WATER 8.98', '3 @ 0.50', 'LIMES 1.50'],
    ['2 SPARKLING WATER 8.98', '3 LIMES 1.5'],
  ],
  ['"@" read as a zero', ['LEMONS 3.56 F', '400.89'], ['4 LEMONS 3.56']],
  ['a table with a price for each', ['2 Fresh Basil 2.75 5.50'], ['2 Fresh Basil 5.5']],
  [
    'a coupon belongs to the line above, a deposit to none',
    ['COLA 6.99 T', 'BOTTLE DEP 0.60', 'TURKEY 7.49', 'CARD SAVINGS 1.50-'],
    ['1 COLA 6.99', '1 TURKEY 7.49-1.5'],
  ],
  [
    'what was voided was not bought',
    ['PIE SHELL 2CT 3.29 F', 'SALSA 2.15', '** VOIDED ENTRY **', 'PIE SHELL 2CT 3.29- F'],
    ['1 SALSA 2.15'],
  ],
  [
    'a crossed zero read as 8 is mended by the weight',
    ['GARLIC 1.76 F', '8.22 lb @ 7.99/lb'],
    ['0.22lb GARLIC 1.76'],
  ],
  ['… and by the sum', ['TOFU 5.38', 'COUPON 8.65-', 'SUBTOTAL 4.73'], ['1 TOFU 5.38-0.65']],
  [
    'a second look is taken where the sum wants it',
    ['SAUCE 2.18 ~ 2.79', 'RICE 1.00', 'TOTAL 3.79'],
    ['1 SAUCE 2.79', '1 RICE 1'],
  ],
  ['numbers that can’t be true are told', ['FRANKS 2.94', '2 @ 4.97'], ['2 FRANKS 2.94?']],
];

for (const [what, rows, lines] of cases) {
  test(what, () => assert.deepEqual(short(...rows), lines));
}

test('sums, taxes and days', () => {
  const { shop, total, tax, date } = receipt(
    '| KESTREL FOODS',
    '28-Feb-2226 16:33',
    'TEA 46.23',
    'SUBTOTAL 46.23',
    'TAX 1 6.750 % 6.80',
    'TOTAL 47.03',
    'CASH 50.00',
    'CHANGE 2.97',
  );
  assert.deepEqual([shop, total, tax, date], ['KESTREL FOODS', 47.03, 0.8, '2026-02-28']);
  assert.equal(receipt('22/04/26', 'TEA £2.65').date, '2026-04-22');
  assert.equal(receipt('04/05/26', 'TEA 2.65').date, '2026-04-05');
});
