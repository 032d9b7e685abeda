import { scannedItems } from './scannedItems';

const CODE = '200000000042';

test('a code isn’t called unknown any more when a housemate has described its product', () => {
  const matchedProduct = { id: '5', productName: 'Elder Syrup' };
  const scan = { id: '1', scannedUpc: CODE, matchedProduct, purchase: null };
  const items = scannedItems([{ scannedUpc: CODE }], [scan as never]);
  expect(items.map(({ product }) => product?.productName)).toEqual(['Elder Syrup']);
});
