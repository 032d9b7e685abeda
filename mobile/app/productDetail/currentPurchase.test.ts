import type { ProductPurchaseEdge } from '../products/catalog/productPurchasesCatalog';
import { getCurrentPurchase } from './currentPurchase';

const purchase = (id: string, status: string) => ({ node: { id, status } }) as ProductPurchaseEdge;

const CONSUMED = purchase('1', 'CONSUMED');
const PENDING = purchase('2', 'PENDING');
const FIRST = purchase('3', 'IN_STOCK');
const SECOND = purchase('4', 'IN_STOCK');

const SIXTH = purchase('9', 'IN_STOCK');

test.each([
  ['the one it was opened from', [FIRST, SECOND], SECOND, SECOND],
  ['that one although many have been bought since', [FIRST, SECOND], SIXTH, SIXTH],
  ['another in stock when that one is used up', [CONSUMED, FIRST], CONSUMED, FIRST],
  ['the first in stock when it was opened from none', [PENDING, FIRST, SECOND], undefined, FIRST],
  ['a used-up one when nothing is in stock', [PENDING, CONSUMED], undefined, CONSUMED],
  ['none when all are still to be reviewed', [PENDING], PENDING, undefined],
])('the screen is about %s', (_, purchases, opened, current) => {
  expect(getCurrentPurchase(purchases, opened?.node)).toEqual(current);
});
