import { planItem } from '../plans/testing';
import { toColumns, toRows } from './planRows';

const category = (id: string, name: string) => ({ id, name, position: 1 });
const section = (key: string, ...items: ReturnType<typeof planItem>[]) => ({
  key,
  name: key,
  items,
});

test('a day lists each category once, without the emoji in its name', () => {
  const soup = category('1', '🍲 Soups & More!');
  const day = section(
    'Monday',
    planItem({ id: '1', planCategory: soup }),
    planItem({ id: '2', planCategory: soup }),
    planItem({ id: '3', planCategory: category('2', 'Dinner') }),
  );
  const shown = toRows([day], true).map(row => ('name' in row ? row.name : row.type));
  expect(shown).toEqual(['section', 'SOUPS  MORE', 'item', 'item', 'DINNER', 'item']);
});

test.each([
  [7, 7, [7]],
  [7, 6, [4, 3]],
  [14, 7, [7, 7]],
  [0, 7, []],
])('%d days in up to %d columns, and below them what has no day', (count, most, expected) => {
  const days = Array.from({ length: count }, (_, day) => section(`${day}`));
  const rows = toColumns([...days, section('Unscheduled')], most).map(row =>
    row.type === 'columns' ? row.sections.filter(Boolean).length : 0,
  );
  expect(rows).toEqual([...expected, 1]);
});
