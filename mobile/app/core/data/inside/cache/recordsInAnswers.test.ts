import { withRecords } from './recordsInAnswers';

const purchase = (id: number) => ({
  node: {
    __typename: 'PurchaseNode',
    id: `${id}`,
    quantity: 1,
    // Its id is also that of a purchase.
    product: { __typename: 'ProductNode', id: `${id % 7}`, name: 'Milk' },
  },
});

test('changes reach all records of a long list, one after the other, and copy only their rows', () => {
  const first = { edges: Array.from({ length: 200 }, (_, id) => purchase(id)) };
  const change = (list: unknown, id: string, fields: object) =>
    withRecords(list, new Map([[id, fields]])) as typeof first;

  const more = change(first, 'PurchaseNode:3', { quantity: 2 });
  const renamed = change(more, 'ProductNode:3', { name: 'Oat Milk' });
  const other = { __typename: 'ProductNode', id: '500', name: 'Bread' };
  const swapped = change(renamed, 'PurchaseNode:9', { product: other });
  const last = change(swapped, 'ProductNode:500', { name: 'Rye Bread' });

  const rows = last.edges.map(({ node }) => node);
  expect(rows.filter(({ quantity }) => quantity === 2).map(({ id }) => id)).toEqual(['3']);
  expect(rows.filter(({ product }) => product.name === 'Oat Milk')).toHaveLength(29);
  expect(rows[9].product.name).toBe('Rye Bread');
  expect(last.edges[4]).toBe(first.edges[4]);
  expect(change(last, 'PurchaseNode:900', { quantity: 5 })).toBe(last);
});
