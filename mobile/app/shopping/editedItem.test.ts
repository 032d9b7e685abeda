import { toChanges } from './editedItem';

const UNCHANGED = { title: null, quantity: null, unit: null, category: null };

test.each([
  [{ quantity: '1,5' }, { quantity: 1.5 }],
  [{ quantity: '2.5.1' }, { quantity: 2.5 }],
  [{ quantity: '' }, { quantity: 0 }],
  [
    { unit: null, category: 'Dairy' },
    { unit: 'Null', category: 'Dairy' },
  ],
])('of %j only that is sent', (form, expected) => {
  expect(toChanges(form)).toEqual({ ...UNCHANGED, ...expected });
});
