import { byScript, byUser, followedLink, language, oldDesktop, uncached } from './browserHeaders';

export const ORDERS_PER_PAGE = 10;

export const asScriptedQuery = (page: string) => ({
  headers: {
    ...language,
    ...uncached,
    ...oldDesktop,
    ...byScript(),
    accept: 'application/json',
    'content-type': 'application/json',
    wm_mp: 'true',
    wm_page_url: page,
    'x-apollo-operation-name': 'PurchaseHistory',
    'x-enable-server-timing': '1',
    'x-latency-trace': '1',
    'x-o-bu': 'WALMART-US',
    'x-o-ccm': 'server',
    'x-o-gql-query': 'query PurchaseHistory',
    'x-o-mart': 'B2C',
    'x-o-platform': 'rweb',
    'x-o-platform-version': 'us-web-1.102.0-e9ad7f4-1002T0402',
    'x-o-segment': 'oaoh',
  },
});

export const asPage = {
  headers: { ...language, ...byUser, 'cache-control': 'max-age=0', 'sec-ch-ua-mobile': '?0' },
  ...followedLink,
};

export const asScript = {
  headers: {
    ...language,
    ...uncached,
    ...oldDesktop,
    accept: '*/*',
    'sec-fetch-dest': 'script',
    'sec-fetch-mode': 'no-cors',
    'sec-fetch-site': 'cross-site',
  },
  ...followedLink,
};

const inPattern = (text: string) => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');

/** Returns the address of the script that contains the query for the list of orders. */
export const scriptAddressIn = (page: string, staticSite: string) =>
  page.match(
    new RegExp(
      `${inPattern(staticSite)}/dfw/[^"<]*/v2/en-US/_next/static/chunks/node_modules_.pnpm_use-sync-external-store[^"<]*.js`,
      'i',
    ),
  )?.[0];

export const hashInScript = (script: string) =>
  script.split('"PurchaseHistory"')[1]?.match(/hash:\s*"([^"]*)"/i)?.[1];

export const hashInAddress = (url = '') => url.match(/graphql\/PurchaseHistory\/([^?]+)/)?.[1];

const PAGE_DATA = '<script id="__NEXT_DATA__"';
const PAGE_DATA_END = '}</script>';

/** Removes everything from an order's page that is only needed to display it. */
export function cutToPageData(page: string) {
  const [, data] = page.split(PAGE_DATA);
  return data === undefined ? page : PAGE_DATA + data.split(PAGE_DATA_END)[0] + PAGE_DATA_END;
}

/**
 * Runs in the orders page, and posts the address of each list of orders that the page requests.
 * Android may run it only after these requests, so it reads the browser's own list of them.
 */
export const reportOrderListRequests = `
(() => {
  const report = requests => {
    for (const { name: url } of requests) {
      if (!url.includes('orchestra/cph/graphql/PurchaseHistory')) continue;
      window.ReactNativeWebView.postMessage(JSON.stringify({ url }));
    }
  };
  new PerformanceObserver(list => report(list.getEntries())).observe({ entryTypes: ['resource'] });
  report(performance.getEntriesByType('resource'));
})();
true;
`;
