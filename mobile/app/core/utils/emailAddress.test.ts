import { isValidEmail, isValidEmailStoreConnection } from './emailAddress';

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
