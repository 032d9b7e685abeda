import { appState } from '../../platform/services/appState';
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

test('if the user leaves meanwhile, the rest is done at once, although Android stops the timers', async () => {
  jest.useFakeTimers({ doNotFake: ['performance'] });
  jest.spyOn(appState, 'onChange').mockImplementation(listener => {
    Promise.resolve('background' as const).then(listener);
    return () => {};
  });
  const rows = Array.from({ length: 20_000 }, (_, id) => [id, String(id)]);
  expect((await stringifyInChunks(rows)).join('')).toBe(JSON.stringify(rows));
  jest.useRealTimers();
});
