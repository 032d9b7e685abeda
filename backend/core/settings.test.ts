import assert from 'node:assert/strict';
import { spawnSync } from 'node:child_process';
import { test } from 'node:test';
import { mistakeInRelease, mistakesIn } from './settingMistakes.ts';

const RIGHT = {
  PUBLIC_URL: [
    'https://larder.example.com',
    'https://larder.example.com/',
    'http://192.168.1.7:4000',
  ],
  TRUSTED_PROXIES: ['127.0.0.1, ::1'],
  MIN_VERSION: ['2.11', '3.0'],
  SMTP_URL: ['smtps://name:pa%2Fss@mail.example.com', 'smtp://127.0.0.1:25?pool=true'],
  MAIL_SENDER: ['Larderix <larder@example.com>', 'larder@example.com'],
  LARDERIX_API_LOCATION: ['https://larder.example.com/graphql', 'http://localhost:4000/graphql'],
};

const WRONG = {
  PORT: ['http'],
  PUBLIC_URL: ['larder.example.com', 'https://example.com/larder', 'localhost:4000'],
  TRUSTED_PROXIES: ['proxy.example.com'],
  MIN_VERSION: ['2.10', '2.5.1'],
  // With digits at its beginning, the password would be taken for a port.
  SMTP_URL: ['pa/ss', 'pa#ss', '12/ss', '12#ss', 'pa%ss'].map(
    password => `smtps://name:${password}@mail.example.com`,
  ),
  LARDERIX_API_LOCATION: ['https://larder.example.com', 'larder.example.com/graphql'],
  LARDERIX_BUILD_NUMBER: ['1a', '0'],
};

const rows = (cases: Record<string, string[]>) =>
  Object.entries(cases).flatMap(([name, values]) => values.map(value => ({ [name]: value })));

test('each mistake in a setting is named, without its password', () => {
  for (const settings of rows(RIGHT)) assert.deepEqual(mistakesIn(settings), []);
  for (const settings of rows(WRONG)) {
    const [mistake = '', ...others] = mistakesIn(settings);
    assert.match(mistake, new RegExp(`^${Object.keys(settings)} .* must be .*\\.$`));
    assert.doesNotMatch(mistake, /ss@/);
    assert.deepEqual(others, []);
  }
  assert.match(
    mistakesIn({ APPLE_KEY: 'key.p8', APPLE_KEY_ID: '7' }).join(),
    /needs APPLE_TEAM_ID/,
  );
});

test('a server with a mistake in its settings says so instead of starting', () => {
  const { status, stderr } = spawnSync(process.execPath, [`${import.meta.dirname}/settings.ts`], {
    env: { PUBLIC_URL: 'larder.example.com' },
    encoding: 'utf8',
  });
  assert.equal(status, 1);
  assert.match(stderr, /^\s*PUBLIC_URL can’t be .*\s*$/);
});

test('a release needs an address that phones accept, and one for questions', () => {
  const release = {
    LARDERIX_API_LOCATION: 'https://larder.example.com/graphql',
    LARDERIX_SUPPORT_EMAIL: 'you@example.com',
  };
  assert.equal(mistakeInRelease(release, 'Android'), undefined);
  for (const changed of [
    { LARDERIX_API_LOCATION: undefined },
    { LARDERIX_API_LOCATION: 'http://larder.example.com/graphql' },
    { LARDERIX_SUPPORT_EMAIL: undefined },
    { LARDERIX_ANDROID_KEY: '/nowhere/key.jks' },
  ]) {
    const mistake = mistakeInRelease({ ...release, ...changed }, 'Android');
    assert.match(mistake ?? '', new RegExp(`^${Object.keys(changed)}`));
  }
});
