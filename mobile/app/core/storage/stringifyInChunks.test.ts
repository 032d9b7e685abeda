import { stringifyInChunks } from './stringifyInChunks';

test('the pieces are the same text as that of JSON.stringify', async () => {
  const rows = Array.from({ length: 2000 }, (_, id) => ({ id, name: `“Row” ${id}`, price: null }));
  const records = {
    ROOT: {
      'list({"first":3})': { edges: rows, page: {} },
      none: [],
      isOpen: false,
      unread: undefined,
    },
    'Row:1': { sizes: [[1, [2, [{ deep: [[['x']]] }]]]] },
  };
  const pieces = await stringifyInChunks(records);
  expect(pieces.length).toBeGreaterThan(2);
  expect(pieces.join('')).toBe(JSON.stringify(records));
});
