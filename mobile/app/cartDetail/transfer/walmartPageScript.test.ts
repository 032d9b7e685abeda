import { parse, visit } from 'graphql';
import type { ShoppingCartNode } from '../../carts/catalog/cartsCatalog';
import { settings } from '../../platform/settings/settings';
import { MERGE_CART, SET_FULFILLMENT } from './walmartCartDocuments';
import { walmartPageScript } from './walmartPageScript';

const SITE = settings.storeSites.Walmart;
const cart = { storeLocation: { storeIdNumber: '2131', zipCode: '43215' } } as ShoppingCartNode;

type SentRequest = { query: string; variables: { input: object } };

/**
 * Runs the script in a page with the given answer to its cart request. Returns the messages and
 * requests that it sends.
 */
function run(href: string, merged: string, status = 200) {
  const posted: string[] = [];
  const asked: SentRequest[] = [];
  const reload = jest.fn();
  class Request {
    readyState = 0;
    status = 0;
    responseText = '';
    onreadystatechange?: () => void;
    onloadend?: () => void;
    open() {}
    setRequestHeader() {}
    send(body: string) {
      asked.push(JSON.parse(body));
      setTimeout(() => {
        Object.assign(this, { readyState: 4, status, responseText: merged });
        this.onreadystatechange?.();
        this.onloadend?.();
      }, 50);
    }
  }
  const { origin, pathname } = new URL(href);
  const script = new Function('window', 'location', 'XMLHttpRequest', walmartPageScript(cart));
  const ReactNativeWebView = { postMessage: (text: string) => posted.push(text) };
  script({ ReactNativeWebView }, { origin, pathname, reload }, Request);
  jest.advanceTimersByTime(1000);
  return { posted, asked, reload };
}

const answer = (fulfillment: object) =>
  JSON.stringify({ data: { mergeAndGetCart: { id: 'c1', fulfillment } } });

beforeEach(() => jest.useFakeTimers());

test('a cart at another branch changes to the chosen branch, for pickup', () => {
  const { posted, asked, reload } = run(
    `${SITE}/grocery`,
    answer({ storeId: '99', accessPoint: { id: 'a1' } }),
  );
  expect(asked.map(({ variables }) => variables.input)).toEqual([
    { cartId: null, strategy: 'MERGE' },
    {
      accessPointId: 'a1',
      addressId: null,
      cartId: 'c1',
      fulfillmentOption: 'PICKUP',
      postalCode: '43215',
      storeId: 2131,
      registry: null,
      isGiftAddress: null,
    },
  ]);
  expect(reload).toHaveBeenCalledTimes(1);
  expect(posted).toEqual(['200', 'setLocation', 'LOCATION_CHANGED']);
});

test.each([
  ['is at our branch already', answer({ storeId: '2131' }), 200, ['200', 'LOCATION_CHANGED']],
  ['can’t be read', '<html>', 200, ['200']],
  ['isn’t answered', '', 503, ['503']],
])('a cart that %s stays as it is, and nobody waits for long', (_, merged, status, expected) => {
  const { posted, asked } = run(`${SITE}/`, merged, status);
  expect(asked).toHaveLength(1);
  expect(posted).toEqual(expected);
  jest.advanceTimersByTime(2100);
  expect(posted.at(-1)).toBe('LOCATION_CHANGED');
});

test('the script does nothing on other sites', () => {
  const { posted, asked } = run('https://sign-in.example/', answer({}));
  expect([posted, asked]).toEqual([[], []]);
});

test.each([MERGE_CART, SET_FULFILLMENT])('a document is whole', text => {
  const defined: string[] = [];
  const used = new Set<string>();
  visit(parse(text), {
    FragmentDefinition: ({ name }) => void defined.push(name.value),
    FragmentSpread: ({ name }) => void used.add(name.value),
  });
  expect(defined.toSorted()).toEqual([...used].toSorted());
});
