import { isSameText, mergeTexts } from './mergeTexts';

const BEFORE = '# crust\n\n2 cups flour\n\n1 cup butter\n\n# filling\n\n4 cups cherries\n\n';

test.each([
  [
    'rows that only one of them changed',
    '2 cups flour',
    '3 cups flour',
    '4 cups',
    '5 cups',
    ['# crust', '3 cups flour', '1 cup butter', '# filling', '5 cups cherries'],
  ],
  [
    'the same row, which both changed',
    '1 cup butter',
    '1 cup lard',
    '1 cup butter',
    '1 cup oil',
    ['# crust', '2 cups flour', '1 cup lard', '1 cup oil', '# filling', '4 cups cherries'],
  ],
])('nobody undoes %s', (_, mine, myRow, theirs, theirRow, merged) => {
  const [one, other] = [BEFORE.replace(mine, myRow), BEFORE.replace(theirs, theirRow)];
  expect(mergeTexts(one, BEFORE, other).split('\n\n')).toEqual(merged);
});

test('a text that was saved without an answer is recognised although the back end has changed its form', () => {
  const typed = '#crust\r\n1) Rub the butter in.\nFor the top\n\nStep 2: Add cherries.\n\n\n';
  const kept = '# crust\n\nRub the butter in.\n\n# For the top\n\nAdd cherries.\n\n';
  expect(isSameText(typed, kept)).toBe(true);
});
