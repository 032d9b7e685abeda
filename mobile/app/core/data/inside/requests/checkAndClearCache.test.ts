import { memory } from '../../../../platform/storage/memory';
import { checkAndClearCache } from './checkAndClearCache';
import * as client from './client';

test.each([
  ['a fifth of the memory free', { largest: 500, used: 400 }, 1],
  ['a little more', { largest: 500, used: 399 }, 0],
  ['a system that looks after it', undefined, 0],
])('%s', async (_, usage, emptied) => {
  jest.spyOn(memory, 'usage').mockResolvedValue(usage);
  const emptyImageCaches = jest.spyOn(memory, 'emptyImageCaches').mockReset();
  const collect = jest.spyOn(client, 'garbageCollectCache').mockReset();
  await checkAndClearCache();
  expect(emptyImageCaches).toHaveBeenCalledTimes(emptied);
  expect(collect).toHaveBeenCalledTimes(1);
});
