import { cutToPageData, hashInAddress, hashInScript, scriptAddressIn } from './walmartPages';

const SCRIPT =
  'https://i5.shop.example/dfw/4f/v2/en-US/_next/static/chunks/node_modules_.pnpm_use-sync-external-store_x.js';

test('the script with the hash for the order list is found in the page', () => {
  const page = `<script src="https://i5.shop.example/dfw/4f/v2/en-US/main.js"></script><script src="${SCRIPT}"></script>`;
  expect(scriptAddressIn(page, 'https://i5.shop.example')).toBe(SCRIPT);
  expect(scriptAddressIn(page, 'https://i5-shop.example')).toBeUndefined();
});

test.each([
  ['a("PurchaseHistory",{x:1,hash: "abc"}),b("PurchaseHistory")', 'abc'],
  ['hash:"of another query", a("PurchaseHistory",{hash:"abc"})', 'abc'],
  ['a("PurchaseHistory",{}),b("PurchaseHistory",{hash:"abc"})', undefined],
  ['nothing of the kind', undefined],
])('in %s the hash is %s', (script, hash) => {
  expect(hashInScript(script)).toBe(hash);
});

test.each([
  ['https://shop.example/orchestra/cph/graphql/PurchaseHistory/abc?variables=1', 'abc'],
  ['https://shop.example/orders', undefined],
  [undefined, undefined],
])('the address %s tells the hash %s', (address, hash) => {
  expect(hashInAddress(address)).toBe(hash);
});

test.each([
  [
    '<p>hi</p><script id="__NEXT_DATA__" x>{"a":1}</script><p>',
    '<script id="__NEXT_DATA__" x>{"a":1}</script>',
  ],
  ['<script id="__NEXT_DATA__">{"a":1', '<script id="__NEXT_DATA__">{"a":1}</script>'],
  ['<p>hi</p>', '<p>hi</p>'],
])('of the page %s the back end gets %s', (page, cut) => {
  expect(cutToPageData(page)).toBe(cut);
});
