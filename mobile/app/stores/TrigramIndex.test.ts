import { TrigramIndex } from './TrigramIndex';

test.each([
  ['wa', ['walmart', 'target', 'wegmans'], ['walmart 2', 'wegmans 1']],
  ['co', ['costco'], ['costco 4']],
  ['sa', ["sam's club", 'safeway', 'costco', 'kroger'], ["sam's club 2", 'safeway 2']],
  ['wal', ['walmart', 'walgreens', 'wal'], ['wal 5', 'walmart 3', 'walgreens 3']],
  ['x', ['walmart', 'target', 'wegmans'], []],
])('"%s" in %j finds %j', (query, phrases, found) => {
  expect(
    new TrigramIndex(phrases).find(query).map(({ phrase, matches }) => `${phrase} ${matches}`),
  ).toEqual(found);
});
