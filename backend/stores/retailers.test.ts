import assert from 'node:assert/strict';
import { existsSync } from 'node:fs';
import { test } from 'node:test';
import { STORES } from './retailerList.ts';
import { logoOf } from './retailers.ts';

test('every store has a logo', () => {
  const missing = STORES.map(({ name }) => logoOf(name)).filter(
    logo => !existsSync(new URL(`../static/${logo}`, import.meta.url)),
  );
  assert.deepEqual(
    missing,
    [],
    'Draw these as SVG files in mobile/assets/svg/static/stores, and run `npm run drawings -w mobile`',
  );
});
