import { daysOf, type ImportedPurchase } from './importSections';

const bought = (id: string, parentCategory?: string) =>
  ({
    node: {
      id,
      purchaseDate: '2026-03-02T12:00:00Z',
      product: { category: parentCategory && { parent: { id: parentCategory } } },
    },
  }) as ImportedPurchase;

test('products without a category come last in their day', () => {
  const [day] = daysOf(
    [bought('unsorted'), bought('milk', '12'), bought('kale', '11')],
    '2026-03-02',
  );
  expect(day.items.map(({ node }) => node.id)).toEqual(['kale', 'milk', 'unsorted']);
});
