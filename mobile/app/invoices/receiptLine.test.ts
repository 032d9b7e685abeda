import { priceOfLine } from './receiptLine';

test.each([
  ['3 x $1.50 each', 3, 4.5, 1.5, 'ct'],
  ['2 x $3.99 per pound', 2.5, 9.98, 3.99, 'lb'],
  ['$3.99', 1.37, 5.47, 3.99, 'lb'],
  ['$2.00', 1, 2, 2, null],
  ['$2.00', null, 2, null, null],
  ['', 1, null, null, null],
])('a line reads "%s"', (text, purchasedQuantity, price, unitPrice, unitType) => {
  const line = { purchasedQuantity, price, unitPrice, unitType };
  expect(priceOfLine({ ...line, id: '1', product: null, invoice: null })).toBe(text);
});
