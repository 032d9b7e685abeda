/*
 * Checks the two forms in which a shopping list leaves the app: plain text for the clipboard and
 * an HTML page for the printer. The builders create edges with just the fields a case needs and
 * group them with the real `toSection`, so the expected strings also depend on how sections write
 * their titles. The clipboard and the toast are spied on, and the page is examined as a string.
 */
import { ToastService } from '../core/toast/toastService';
import * as clipboard from '../platform/otherApps/clipboard';
import type { SlItemEdge } from '../shoppingList/listItems';
import { toSection } from './listSections';
import { copySlItems, toShoppingListPage } from './shareShoppingList';

const item = (title: string, fields: Partial<SlItemEdge['node']> = {}): SlItemEdge => ({
  node: { id: title, title, ...fields },
});

const list = (categories: Record<string, SlItemEdge[]>) =>
  Object.entries(categories).map(([name, edges]) => toSection(name, edges, name));

/**
 * The categories cover a quantity with a plural unit, a ticked row alone, ticked and open rows
 * together, and a long title. 'MILK' and 'bread' also show that titles get a uniform case.
 */
const groceries = {
  Dairy: [item('MILK', { quantity: 2, unit: { name: 'carton', pluralName: 'cartons' } })],
  Bakery: [item('bread', { completed: true })],
  Produce: [item('limes', { completed: true }), item('kale')],
  Frozen: [item('ice cream for the party, but please without nuts')],
};

test('the list is copied as text', async () => {
  const copied = jest.spyOn(clipboard, 'copyText').mockResolvedValue();
  const toast = jest.spyOn(ToastService, 'showToast').mockReturnValue();
  await copySlItems(list(groceries));
  expect(copied).toHaveBeenLastCalledWith(
    'DAIRY\n - Milk (2 cartons)\n\nBAKERY\n ✓ Bread\n\nPRODUCE\n ✓ Limes\n - Kale\n\n' +
      'FROZEN\n - Ice cream for the party, but please without nuts\n\n',
  );
  expect(toast).toHaveBeenLastCalledWith('Copied to clipboard');
});

test('there is no success message if the list couldn’t be copied', async () => {
  jest.spyOn(clipboard, 'copyText').mockRejectedValue(new Error('refused'));
  // The spy may still hold the toast of the test before, so its calls are dropped first.
  const toast = jest.spyOn(ToastService, 'showToast').mockReset();
  await copySlItems(list(groceries));
  expect(toast).not.toHaveBeenCalled();
});

// 35 blocks are cut at floor(35 / 2) = 17, which leaves 18 for the second column. 52 blocks are
// cut at 17 and at floor(104 / 3) = 34, which leaves 18 for the third.
test.each([
  [34, [34, 0, 0]],
  [35, [17, 18, 0]],
  [52, [17, 17, 18]],
])('%d printed blocks stand in columns of %j', (count, columns) => {
  // The heading of the section is a block too, hence one row fewer than `count`.
  const rows = Array.from({ length: count - 1 }, (_, index) => item(`item ${index}`));
  const cells = toShoppingListPage(list({ Pantry: rows }))
    .split('<th>')
    .slice(1);
  // `match` returns null for a column without blocks, which counts as 0.
  expect(cells.map(cell => cell.match(/<h2>|<p /g)?.length ?? 0)).toEqual(columns);
});

test('names with HTML characters are printed as they are', () => {
  const page = toShoppingListPage(list({ 'Salt & <b>pepper</b>': [item('<img src=x>')] }));
  // The lower-case `&amp;` next to upper-case letters shows that the title is capitalised before
  // it is escaped.
  expect(page).toContain('SALT &amp; &lt;B&gt;PEPPER&lt;/B&gt;');
  expect(page).toContain('&lt;img src=x&gt;');
});
