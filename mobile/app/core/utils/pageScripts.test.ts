import { isPageOf } from './pageScripts';

test.each([
  ['https://shop.example', 'https://shop.example/', true],
  ['https://shop.example/', 'https://shop.example/cart?from=app#top', true],
  ['https://shop.example/sites/one', 'https://shop.example/sites/one?x=/', true],
  ['https://shop.example/sites/one', 'https://shop.example/sites/one_more/', false],
  ['https://shop.example', 'https://shop.example.evil.test/', false],
  ['https://shop.example', 'https://shop.example@evil.test/', false],
  ['https://shop.example', 'https://evil.test/?https://shop.example/', false],
])('what belongs to %s: %s', (site, url, belongs) => expect(isPageOf(site, url)).toBe(belongs));
