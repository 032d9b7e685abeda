import type { ShoppingListNode } from '../catalog/shoppingListCatalog';
import { changedList } from './changedList';
import type { ListChange } from './listChangeTypes';

const recipe = { id: 'soup' };
const item = (id: string, onTheList = true) => ({
  node: { id, onTheList, completed: false, recipeIngredient: { recipe } },
});

const LIST = {
  shoppinglistrecipeSet: { edges: [{ node: { recipe, onTheListItemsCount: 2 } }] },
  shoppinglistitemSet: { edges: [item('carrots'), item('leeks'), item('salt', false)] },
  shoppingListItemsNotOnTheList: [item('salt', false).node],
} as unknown as ShoppingListNode;

const purchases = { purchases: [], skipTrip: false, seenAt: 0 };

test.each<[string, ListChange, number | undefined, string[]]>([
  ['left out', { kind: 'put', itemIds: ['leeks'], isWanted: false }, 1, ['leeks', 'salt']],
  ['wanted after all', { kind: 'put', itemIds: ['salt'], isWanted: true }, 3, []],
  ['bought', { kind: 'buy', itemIds: ['leeks'], ...purchases }, 1, ['leeks', 'salt']],
  ['all bought', { kind: 'buy', itemIds: ['leeks', 'carrots'], ...purchases }, undefined, []],
  ['all deleted', { kind: 'remove', itemIds: ['leeks', 'carrots'] }, 0, ['salt']],
])('a recipe’s items on the list, and those that nobody buys: %s', (_, change, count, leftOut) => {
  const list = changedList(LIST, [change]);
  const [listed] = list.shoppinglistrecipeSet.edges;
  expect(listed?.node.onTheListItemsCount).toBe(count);
  expect(list.shoppingListItemsNotOnTheList.map(({ id }) => id)).toEqual(leftOut);
});
