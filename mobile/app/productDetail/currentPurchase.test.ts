import type { ProductPurchaseEdge } from '../products/catalog/productPurchasesCatalog';
import { getCurrentPurchase } from './currentPurchase';

const purchase = (id: string, status: string) => ({ node: { id, status } }) as ProductPurchaseEdge;

const CONSUMED = purchase('1', 'CONSUMED');
const PENDING = purchase('2', 'PENDING');
const FIRST = purchase('3', 'IN_STOCK');
const SECOND = purchase('4', 'IN_STOCK');

test.each([
  ['the one it was opened from', [FIRST, SECOND], '4', SECOND],
  ['another in stock when that one is used up', [CONSUMED, FIRST], '1', FIRST],
  ['the first in stock when that one is not among them', [PENDING, FIRST, SECOND], '9', FIRST],
  ['a used-up one when nothing is in stock', [PENDING, CONSUMED], undefined, CONSUMED],
  ['none when all are still to be reviewed', [PENDING], '2', undefined],
])('the screen is about %s', (_, purchases, openedFromId, current) => {
  expect(getCurrentPurchase(purchases, openedFromId)).toBe(current);
});
