import { sourceAddress, tellsNotFound } from './sourcePage';

const VISITOR = 'utm_source=larderix-app&utm_medium=larderix-recipe-viewer';

test.each([
  ['https://soup.example/leek', `https://soup.example/leek?${VISITOR}`],
  ['https://soup.example/?id=7', `https://soup.example/?id=7&${VISITOR}`],
  ['https://soup.example/leek#steps', `https://soup.example/leek?${VISITOR}#steps`],
  [null, `this-should-be-a-404?${VISITOR}`],
  ['javascript:alert(1)', `this-should-be-a-404?${VISITOR}`],
])('%s is opened as %s', (sourceUrl, address) => {
  expect(sourceAddress(sourceUrl)).toBe(address);
});

test.each([
  ['404', 'https://www.soup.example', true],
  ['404', 'https://advertisement.example', false],
  ['other', 'https://soup.example', false],
])('"%s" from %s', (data, origin, isBelieved) => {
  expect(tellsNotFound({ data, origin }, 'https://soup.example/leek')).toBe(isBelieved);
});
