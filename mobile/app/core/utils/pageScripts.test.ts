import { isOriginOf } from './pageScripts';

test.each([
  ['https://shop.example', 'https://shop.example', true],
  ['https://shop.example/sites/one', 'https://shop.example', true],
  ['https://shop.example', 'http://shop.example', false],
  ['https://shop.example', 'https://shop.example.evil.test', false],
  ['https://shop.example', 'https://shop.exampl', false],
  ['', '', false],
])('messages for %s from %s', (site, origin, belongs) =>
  expect(isOriginOf(site, origin)).toBe(belongs),
);
