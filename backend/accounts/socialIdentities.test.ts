import assert from 'node:assert/strict';
import { test } from 'node:test';
import { generateKeyPair, SignJWT } from 'jose';
import { settings } from '../core/settings.ts';
import { appleIdentity, facebookIdentity, identityInFacebookToken } from './socialIdentities.ts';

const APP = '1234';
const facebook = await generateKeyPair('RS256');
const stranger = await generateKeyPair('RS256');

const tokenFor = (
  audience: string,
  issuer = 'https://www.facebook.com',
  { privateKey } = facebook,
) =>
  new SignJWT({ email: 'fig@example.com', given_name: 'Fig', family_name: 'Tree' })
    .setProtectedHeader({ alg: 'RS256' })
    .setSubject('7')
    .setIssuer(issuer)
    .setAudience(audience)
    .setExpirationTime('1h')
    .sign(privateKey);

const identityIn = async (token: Promise<string>) =>
  identityInFacebookToken(await token, APP, async () => facebook.publicKey);

test('an iPhone’s token tells who signs in with Facebook', async () => {
  assert.deepEqual(await identityIn(tokenFor(APP)), {
    socialNetwork: 'FACEBOOK',
    socialId: '7',
    email: 'fig@example.com',
    firstName: 'Fig',
    lastName: 'Tree',
  });
});

for (const [name, token] of [
  ['another application', tokenFor('5678')],
  ['another service', tokenFor(APP, 'https://evil.example')],
  ['somebody else’s key', tokenFor(APP, undefined, stranger)],
] as const) {
  test(`a token of ${name} is refused`, async () => assert.equal(await identityIn(token), null));
}

test('a service for real households refuses the tokens that everybody knows', async () => {
  const identities = () =>
    Promise.all([facebookIdentity('test-token-olive'), appleIdentity('test-token-olive', {})]);
  const demonstration = await identities();
  assert.deepEqual(
    demonstration.map(identity => identity?.firstName),
    ['Olive', 'Olive'],
  );
  settings.isDemo = false;
  assert.deepEqual(await identities(), [null, null]);
});
