import { NOTHING_SELECTED, type Selection, select, toggle } from './selection';

const purchase = (id: string, productId: string) => ({ node: { id, product: { id: productId } } });
const milk = purchase('1', 'milk');
const olderMilk = purchase('2', 'milk');
const eggs = purchase('3', 'eggs');
const items = [milk, olderMilk, eggs];

const tap = (selection: Selection, item: typeof milk) =>
  toggle(selection, item, selection.selectedPurchaseIds.includes(item.node.id), items);

test.each([
  ['the last row taken back', [eggs, eggs], [], [], false],
  ['every row, one by one', [eggs, milk, olderMilk], ['eggs', 'milk'], ['3', '1', '2'], true],
  ['one of two purchases of a product', [milk, olderMilk, milk], ['milk'], ['2'], false],
] as const)('%s', (_, taps, productIds, purchaseIds, allSelected) => {
  const selection = taps.reduce(tap, NOTHING_SELECTED);
  expect(selection).toEqual(select([...productIds], [...purchaseIds], allSelected));
});

test('what a housemate has used up since doesn’t count towards all', () => {
  const { allSelected } = toggle(select(['eggs'], ['3']), milk, false, [milk, olderMilk]);
  expect(allSelected).toBe(false);
});
