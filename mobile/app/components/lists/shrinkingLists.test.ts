import './shrinkingLists';
import { RecyclerViewManager } from '@shopify/flash-list/dist/recyclerview/RecyclerViewManager';

test('rows that have left a list aren’t rendered', () => {
  const list = { renderItem: null, data: ['milk', 'eggs', 'flour'] };
  const manager = new RecyclerViewManager<string>(list);
  const rows = manager.getRenderStack();
  for (const index of [0, 1, 2])
    rows.set(`${index}`, { index, itemType: '', stableId: `${index}` });
  manager.updateProps({ ...list, data: ['milk'] });
  expect([...manager.getRenderStack().keys()]).toEqual(['0']);
});
