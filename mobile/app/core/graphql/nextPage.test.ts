import { appendPage } from './nextPage';

const list = (endCursor: string, ids: string, totalCount = 9) => ({
  edges: [...ids].map(id => ({ node: { id }, page: endCursor })),
  pageInfo: { endCursor },
  totalCount,
});

test('a row that moved onto the next page stays where it was, once', () => {
  const joined = appendPage(list('1', 'abc'), list('2', 'cde', 5));
  expect(joined.edges.map(({ node, page }) => node.id + page)).toEqual([
    'a1',
    'b1',
    'c1',
    'd2',
    'e2',
  ]);
  expect(joined).toMatchObject({ pageInfo: { endCursor: '2' }, totalCount: 9 });
});

test('the same page twice changes nothing', () => {
  const known = list('1', 'abc');
  expect(appendPage(known, list('1', 'xyz'))).toBe(known);
});
