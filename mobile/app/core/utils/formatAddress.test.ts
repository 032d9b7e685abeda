import { formatAddress } from './formatAddress';

test.each([
  [
    { address: '1 Oak St', city: 'Portland', state: 'OR', zipCode: '97214' },
    '1 Oak St\nPortland, OR 97214',
  ],
  [{ address: '1 Oak St', zipCode: '97214', city: null }, '1 Oak St\n97214'],
  [{ address: '1 Oak St' }, '1 Oak St'],
])('of a place, only what is known is written: %j', (place, written) => {
  expect(formatAddress(place)).toBe(written);
});
