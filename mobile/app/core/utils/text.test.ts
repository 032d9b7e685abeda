import {
  capitalizeEveryWordInString,
  escapeRegex,
  leaveOutMiddle,
  shortenTitle,
  shortenTitleWithDots,
} from './text';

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

test('what happened can be read, however long the name of the thing is', () => {
  const name = 'Plum jam 🍑 '.repeat(20).trim();
  const messages = [`${name} was added to your plan`, `The recipe was added to ${name}`];
  expect(messages.map(message => leaveOutMiddle(message, 45))).toEqual([
    'Plum jam 🍑 Plum j… am 🍑 was added to your plan',
    'The recipe was ad… jam 🍑 Plum jam 🍑 Plum jam 🍑',
  ]);
  expect(leaveOutMiddle('Milk was added', 14)).toBe('Milk was added');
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
