import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setTimeout as wait } from 'node:timers/promises';
import sharp from 'sharp';
import { addRow, one } from '../core/database/database.ts';
import { mayGoOn } from '../core/presentWork.ts';
import { idOf } from '../core/testing/testing.ts';
import { pictureFile } from '../core/web/storedPictures.ts';
import { readLeftPhotos, readPhotosWith } from './photosToRead.ts';

test('photos are removed although it takes too long to store what they say', async () => {
  const channel = 'receiptprogress';
  const storing = Promise.withResolvers<void>();
  readPhotosWith(channel, { rows: 'receiptRows', find: async () => 'a receipt' }, () => {
    storing.resolve();
    while (true) mayGoOn();
  });
  const white = { width: 300, height: 300, channels: 3, background: 'white' } as const;
  await sharp({ create: white }).png().toFile(pictureFile('white'));
  const userId = idOf('users', 'firstName', 'Nora');
  const id = addRow('photosToRead', { userId, channel, paths: '["white"]' });
  readLeftPhotos();
  await storing.promise;
  await wait(0);
  assert.equal(one`SELECT id FROM photosToRead WHERE id = ${id}`, undefined);
});
