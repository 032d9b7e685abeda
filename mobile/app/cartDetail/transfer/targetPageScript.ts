import type { ShoppingCartNode } from '../../carts/catalog/cartsCatalog';
import { client } from '../../core/data/client';
import { LOCATION_QUERY } from '../../core/location/locationCatalog';
import { inScript, isInPageOf } from '../../core/utils/pageScripts';
import { extractRootDomain } from '../../core/utils/webAddress';
import { settings } from '../../platform/settings/settings';

const TOKEN_PATH = '/gsp/oauth_validations/v3/token_validations';

/**
 * The values that are written into the script, because a page can't access the application's data.
 */
function valuesFor({ store, storeLocation }: ShoppingCartNode) {
  const location = client.readQuery({ query: LOCATION_QUERY })?.location;
  const number = Number.parseInt(storeLocation?.targetStoreIdNumber ?? '', 10);
  const zipCode = location?.zipCode ?? storeLocation?.zipCode ?? '';
  const domain = extractRootDomain(store.url ?? '');
  return {
    tokenAddress: settings.retailerSites.targetTokens + TOKEN_PATH,
    // Cookies can't name a domain without a dot, such as "localhost".
    cookiePlace: `; path=/${domain.includes('.') ? `; domain=.${domain}` : ''}`,
    storeMark: `DSI_${number}`,
    store: `DSI_${number}|DSN_${storeLocation?.name ?? ''}|DSZ_${storeLocation?.zipCode ?? ''}`,
    zipCode,
    place: [
      zipCode,
      location?.latitude ?? '',
      location?.longitude ?? '',
      storeLocation?.state ?? '',
      'US',
    ].join('|'),
  };
}

/**
 * Runs in each of Target's pages. It sets the cart's branch there, and posts "guest", or Target's
 * answer with a token for the user's cart.
 */
export const targetPageScript = (cart: ShoppingCartNode) => `(function () {
  if (!(${isInPageOf(cart.store.url ?? '')})) return;
  var given = ${inScript(valuesFor(cart))};

  function getCookie(name) {
    var entry = document.cookie.split(';')
      .map(function (text) { return text.trimStart(); })
      .find(function (text) { return text.indexOf(name + '=') === 0; });
    return entry ? entry.slice(name.length + 1) : '';
  }

  function setCookie(name, value, days) {
    var end = new Date(Date.now() + days * 86400000).toUTCString();
    document.cookie = name + '=' + value + '; expires=' + end + given.cookiePlace;
  }

  function isGuest() {
    var type = getCookie('guestType');
    if (type) return type.indexOf('G') >= 0;
    try {
      var payload = getCookie('idToken').split('.')[1].replace(/-/g, '+').replace(/_/g, '/');
      return JSON.parse(atob(payload)).sut === 'G';
    } catch (error) {
      return true;
    }
  }

  function chooseStore() {
    if (getCookie('fiatsCookie').split('|').indexOf(given.storeMark) < 0) {
      setCookie('fiatsCookie', given.store, 10);
    }
    if (getCookie('UserLocation').indexOf(given.zipCode) < 0) {
      setCookie('UserLocation', given.place, 10);
    }
  }

  function askForToken() {
    var request = new XMLHttpRequest();
    request.open('POST', given.tokenAddress);
    request.withCredentials = true;
    request.setRequestHeader('Content-Type', 'application/json');
    request.onloadend = function () {
      if (request.status === 200) {
        window.ReactNativeWebView.postMessage(JSON.stringify(request.responseText));
      }
      location.reload();
    };
    request.send(JSON.stringify({ client_name: 'larderix_app' }));
  }

  setTimeout(function () {
    if (isGuest()) return window.ReactNativeWebView.postMessage('guest');
    chooseStore();
    askForToken();
  }, 2100);
})();`;

/** Returns undefined when the message contains no token. */
export function tokenIn(message: string) {
  try {
    const token = JSON.parse(JSON.parse(message)).access_token;
    return typeof token === 'string' ? `accessToken=${token};` : undefined;
  } catch {
    return undefined;
  }
}
