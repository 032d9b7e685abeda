import assert from 'node:assert/strict';
import { test } from 'node:test';
import { markedPath, staticPictureAt } from './staticPictures.ts';

test('a page can only name pictures that come with the application', () => {
  const pie = 'recipes/cherry-pie.webp';
  const found = (path: string) => staticPictureAt(new URL(`http://larderix.example/${path}`));
  assert.deepEqual([found(`static/${pie}`), found(`static/${markedPath(pie)}`)], [pie, pie]);
  for (const path of [
    'static/https://elsewhere.example/pie.webp',
    'static/https:%2F%2Felsewhere.example/pie.webp',
    'static//files/portrait',
    'static/%2Ffiles/portrait',
    'static/x/..%2F..%2F..%2Fdata/larderix.webp',
    'static/%2e%2e/files/portrait.webp',
    'static/\\elsewhere.example/pie.webp',
    'static/~x//elsewhere.example/pie.webp',
    'static/recipes/cherry%2Dpie.webp%00',
    'static/recipes/no-such-pie.webp',
    'static/recipes/',
    'static/samples/cherry-pie.html',
    'files/portrait',
  ]) {
    assert.equal(found(path), null, path);
  }
});
