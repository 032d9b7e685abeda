import type { ShoppingListItemEdge } from '../shoppingList/catalog/shoppingListCatalog';
import { listed } from '../shoppingList/testing';
import { keepSameRows, toRows, toSections } from './listSections';

type Place = { group?: string; parent?: string; completed?: boolean };

const item = (id: string, { group, parent, completed = false }: Place): ShoppingListItemEdge => {
  const { node } = listed(id, id);
  return {
    node: {
      ...node,
      title: `Item ${id}`,
      completed,
      group: group
        ? {
            id: group,
            quantityInGramsOrMl: 100,
            coreIngredient: { id: group, name: `Kind ${group}` },
          }
        : null,
      category: { id: '1', parent: parent ? { id: parent, name: `Aisle ${parent}` } : null },
    },
  };
};

const items = [
  item('1', { parent: '3' }),
  item('2', { parent: '3', group: '20', completed: true }),
  item('3', { parent: '12' }),
  item('4', { parent: '3', group: '9' }),
  item('5', { parent: '3', group: '20', completed: true }),
  item('6', { group: '9' }),
  item('7', { group: '9' }),
];

test('sections are sorted by their id as text, with groups of ingredients first, and contain all items', () => {
  const texts = toRows(toSections(items)).map(row =>
    'title' in row ? row.title : row.entry.items.map(({ node }) => node.id).join('+'),
  );
  expect(texts).toEqual(['AISLE 12', '3', 'AISLE 3', '4', '2+5', '1', 'UNCATEGORIZED', '6', '7']);
});

test('rows that show the same stay the same objects when another one changes', () => {
  const before = toRows(toSections(items));
  const ticked = items.map(edge =>
    edge.node.id === '3' ? { node: { ...edge.node, completed: true } } : { ...edge },
  );
  const rows = keepSameRows(toRows(toSections(ticked)), before);
  expect(rows.flatMap((row, at) => (row === before[at] ? [] : row.key))).toEqual([before[1].key]);
});
