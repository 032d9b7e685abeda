import { parseJwt } from './parseJwt';

test('a token is decoded from URL-safe Base64, without padding and with any characters', () => {
  const payload = { name: 'Zoë ÿÿ>>??', exp: 1 };
  const encoded = Buffer.from(JSON.stringify(payload)).toString('base64url');
  expect(parseJwt(`e30.${encoded}.signature`)).toEqual(payload);
  expect(() => parseJwt('no token')).toThrow();
});
