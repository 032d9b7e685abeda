import assert from 'node:assert/strict';
import { test } from 'node:test';
import { editedList } from './editedList.ts';

test('an edit of a list keeps what others have done to it since', () => {
  const cases: [what: string, shown: string, chosen: string, stored: string, result: string][] = [
    ['nobody else', 'abcd', 'dxab', 'abcd', 'dxab'],
    ['both add', 'ab', 'abx', 'aby', 'abxy'],
    ['both remove', 'abcd', 'bcd', 'abc', 'bc'],
    ['both move', 'abcde', 'eabcd', 'bcdea', 'ebcda'],
    ['moved behind what somebody has moved', 'abcd', 'bcda', 'dabc', 'dbca'],
    ['moved behind what somebody has removed', 'abcd', 'bcad', 'abd', 'bad'],
    ['moved what somebody has removed', 'abc', 'cab', 'ab', 'ab'],
    ['removed what somebody has moved', 'abc', 'ab', 'cab', 'ab'],
    ['replaced a list to which somebody has added', 'ab', 'x', 'aby', 'xy'],
  ];
  for (const [what, shown, chosen, stored, result] of cases) {
    assert.equal(
      editedList([...stored], { shown: [...shown], chosen: [...chosen] }).join(''),
      result,
      what,
    );
  }
});

test('without the list that was shown, the chosen one replaces the stored one', () => {
  assert.deepEqual(editedList([1, 2, 3], { chosen: [3, 4, 1] }), [3, 4, 1]);
});

test('an entry that somebody has decided about later stays as it is', () => {
  const edit = { shown: [1, 2, 3, 4], chosen: [4, 1, 2] };
  assert.deepEqual(
    editedList([1, 2, 3, 4], edit, entry => entry !== 3),
    [4, 1, 2, 3],
  );
});
