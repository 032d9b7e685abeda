import {
  capitalizeEveryWordInString,
  escapeRegex,
  isValidEmail,
  isValidEmailStoreConnection,
  parseJwt,
  shortenTitle,
  shortenTitleWithDots,
} from './text';

test.each([
  ['Ann.Lee@Example.COM', true, true],
  ['ann+shop@example.com', true, false],
  ['ann.lee+shop@example.com', true, true],
  ['"ann lee"@example.com', true, true],
  ['ann@[127.0.0.1]', true, true],
  ['ann@example.c', false, false],
  ['ann@example.c0m', false, false],
  ['ann..lee@example.com', false, false],
  ['ann@example.com ', false, false],
  [undefined, false, false],
])('e-mail %p: accepted %p, by the retailer form %p', (email, accepted, acceptedByRetailers) => {
  expect(isValidEmail(email)).toBe(accepted);
  expect(isValidEmailStoreConnection(email)).toBe(acceptedByRetailers);
});

test.each([
  [
    'a long title',
    'Slow cooker chicken with lemon and rosemary',
    'Slow cooker chicken with lemon and',
  ],
  ['one without blanks', 'x'.repeat(45), 'x'.repeat(40)],
  ['none', null, ''],
])('shortened to 40 characters: %s', (_, title, shortened) => {
  expect(shortenTitle(title, 40)).toBe(shortened);
});

test('a title that just fits keeps its last word', () => {
  const title = 'Greek yogurt with honey and wild berries';
  expect(shortenTitle(title, title.length)).toBe(title);
});

test('a text that is one character too long is shortened with dots', () => {
  expect(shortenTitleWithDots('a'.repeat(20))).toBe('a'.repeat(20));
  expect(shortenTitleWithDots('a'.repeat(21))).toBe(`${'a'.repeat(20)}...`);
});

test.each([
  ['green OLIVES (pitted)', 'Green Olives (Pitted)'],
  ['éclair au café', 'Éclair Au Café'],
])('%s, capitalized: %s', (text, capitalized) => {
  expect(capitalizeEveryWordInString(text)).toBe(capitalized);
});

test('an escaped text only matches itself', () => {
  const text = 'a-b/c\\d^e$f*g+h?i.j(k)l|m[n]o{p}';
  expect(new RegExp(`^${escapeRegex(text)}$`).test(text)).toBe(true);
});

test('a token is decoded from URL-safe Base64, without padding and with any characters', () => {
  const payload = { name: 'Zoë ÿÿ>>??', exp: 1 };
  const encoded = Buffer.from(JSON.stringify(payload)).toString('base64url');
  expect(parseJwt(`e30.${encoded}.signature`)).toEqual(payload);
  expect(() => parseJwt('no token')).toThrow();
});
