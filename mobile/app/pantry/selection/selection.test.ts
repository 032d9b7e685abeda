import { NOTHING_SELECTED, type Selection, select, toggle } from './selection';

const purchase = (id: string, productId: string) => ({ node: { id, product: { id: productId } } });
const milk = purchase('1', 'milk');
const olderMilk = purchase('2', 'milk');
const eggs = purchase('3', 'eggs');
const items = [milk, olderMilk, eggs];

const tap = (selection: Selection, item: typeof milk, byProduct = false) => {
  const isSelected = byProduct
    ? selection.selectedProductIdsDict[item.node.product.id]
    : selection.selectedPurchaseIdsDict[item.node.id];
  return toggle(selection, item, !!isSelected, items, byProduct);
};

test.each([
  ['the last row taken back', [eggs, eggs], false, [], [], false],
  [
    'every row, one by one',
    [eggs, milk, olderMilk],
    false,
    ['eggs', 'milk'],
    ['3', '1', '2'],
    true,
  ],
  ['one of two purchases of a product', [milk, olderMilk, milk], false, ['milk'], ['2'], false],
  ['rows that stand for products', [milk, eggs, olderMilk], true, ['eggs'], ['3'], false],
] as const)('%s', (_, taps, byProduct, productIds, purchaseIds, allSelected) => {
  const selection = taps.reduce((known, item) => tap(known, item, byProduct), NOTHING_SELECTED);
  expect(selection).toEqual(select([...productIds], [...purchaseIds], allSelected));
});
