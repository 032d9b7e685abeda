import { addPolyfills } from './polyfills';

test('functions that an old JavaScript engine lacks are added', async () => {
  const { groupBy } = Map;
  const { withResolvers } = Promise;
  const { toSorted } = Array.prototype;
  for (const [holder, name] of [
    [Map, 'groupBy'],
    [Promise, 'withResolvers'],
    [Array.prototype, 'toSorted'],
  ] as const) {
    Reflect.deleteProperty(holder, name);
  }
  addPolyfills();
  expect([Map.groupBy, Promise.withResolvers, Array.prototype.toSorted]).not.toContain(undefined);
  expect([groupBy, withResolvers, toSorted]).not.toContain(Map.groupBy);

  const unsorted = [3, 1, 2];
  expect(unsorted.toSorted()).toEqual([1, 2, 3]);
  expect(unsorted).toEqual([3, 1, 2]);
  expect(Map.groupBy(unsorted, value => value % 2 === 0)).toEqual(
    new Map([
      [false, [3, 1]],
      [true, [2]],
    ]),
  );
  const { promise, resolve } = Promise.withResolvers<string>();
  resolve('done');
  expect(await promise).toBe('done');
});
