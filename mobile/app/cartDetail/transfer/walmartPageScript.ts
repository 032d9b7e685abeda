import type { ShoppingCartNode } from '../../carts/catalog/cartsCatalog';
import { inScript, isInPageOf } from '../../core/utils/pageScripts';
import { settings } from '../../platform/settings/settings';
import { MERGE_CART, SET_FULFILLMENT } from './walmartCartDocuments';

const { Walmart: SITE } = settings.storeSites;

/** Posted when the cart's branch has been set, or can't be set. */
export const LOCATION_CHANGED = 'LOCATION_CHANGED';

/**
 * Runs in each of Walmart's pages, and sets the user's cart there to be picked up at this cart's
 * branch.
 */
export const walmartPageScript = ({ storeLocation }: ShoppingCartNode) => `(function () {
  if (!(${isInPageOf(SITE)})) return;
  var storeId = ${inScript(Number(storeLocation?.storeIdNumber))};
  var zipCode = ${inScript(storeLocation?.zipCode ?? '')};

  function post(message) {
    window.ReactNativeWebView.postMessage(String(message));
  }

  function reportLocationChanged() {
    post(${inScript(LOCATION_CHANGED)});
  }

  function ask(operation, query, variables) {
    var request = new XMLHttpRequest();
    request.open('POST', ${inScript(`${SITE}/orchestra/home/graphql`)});
    request.withCredentials = true;
    var headers = {
      'accept': 'application/json',
      'content-type': 'application/json',
      'x-apollo-operation-name': operation,
      'x-enable-server-timing': '1',
      'x-latency-trace': '1',
      'x-o-ccm': 'server',
      'x-o-gql-query': 'mutation ' + operation,
      'x-o-platform': 'rweb',
      'x-o-platform-version': 'main-95-170e1e',
      'x-o-segment': 'oaoh'
    };
    for (var name in headers) request.setRequestHeader(name, headers[name]);
    request.send(JSON.stringify({ query: query, variables: variables }));
    return request;
  }

  function setLocation(cartId, accessPointId) {
    post('setLocation');
    var input = {
      accessPointId: String(accessPointId),
      addressId: null,
      cartId: String(cartId),
      fulfillmentOption: 'PICKUP',
      postalCode: zipCode,
      storeId: storeId,
      registry: null,
      isGiftAddress: null
    };
    ask('setFulfillment', ${inScript(SET_FULFILLMENT)}, {
      input: input,
      includePartialFulfillmentSwitching: true
    }).onloadend = function () {
      location.reload();
      reportLocationChanged();
    };
  }

  function readCart(text) {
    try {
      return JSON.parse(text).data.mergeAndGetCart || {};
    } catch (error) {
      return {};
    }
  }

  setTimeout(function () {
    var merge = ask('MergeAndGetCart', ${inScript(MERGE_CART)}, {
      input: { cartId: null, strategy: 'MERGE' },
      detailed: false
    });
    merge.onreadystatechange = function () {
      post(merge.status);
      if (merge.readyState !== 4 || merge.status !== 200) return;
      var cart = readCart(merge.responseText);
      var chosen = cart.fulfillment || {};
      if (Number(chosen.storeId) === storeId) return reportLocationChanged();
      if (cart.id) setLocation(cart.id, (chosen.accessPoint || {}).id || cart.id);
    };
    setTimeout(reportLocationChanged, 3000);
  }, 100);
})();`;
