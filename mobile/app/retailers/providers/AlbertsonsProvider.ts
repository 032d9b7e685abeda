import { logMessage } from '../../core/logging/log';
import { parseJwt } from '../../core/utils/parseJwt';
import { writeSiteCookies } from '../../platform/retailerSites/siteCookies';
import type { Cookies } from '../../platform/retailerSites/siteCookies.types';
import { settings } from '../../platform/settings/settings';
import { byScript, DESKTOP_AGENT, desktop, followedLink, iphone, language } from './browserHeaders';
import { CookieProvider } from './CookieProvider';
import {
  cookiesDictToString,
  isPresent,
  isUnauthorized,
  type ProviderArgs,
  type StoreExchange,
  verdictOn,
} from './exchange';
import type { Call, HttpRequest, OrderRequest } from './StoreProvider';
import { cookiesIn } from './setCookie';

type Orders = {
  orders?: { orderNumber: string; event?: string }[] | null;
  loadMore?: boolean;
  /** Receipts of purchases in its shops. */
  data?: { orderId?: string; transactionId?: string }[] | null;
};

const GRACE_SECONDS = 60;
const RECEIPTS = '/abs/pub/ztp/receipt/getReceipts';
const FROM_SHOPS = { pageNumber: 1, type: 'STORE' };

const placeOf = ({ pageNumber = 1, type = 'ONLINE' }: ProviderArgs) => ({
  pageNumber: Number(pageNumber),
  type,
});

function recordIn(cookie?: { value: string }): Record<string, string> {
  try {
    return isPresent(cookie) ? JSON.parse(decodeURIComponent(cookie.value)) : {};
  } catch {
    // The reason would contain a part of the session.
    return {};
  }
}

const mobilePage = { 'content-type': 'text/plain;charset=UTF-8', accept: '*/*', ...iphone };

/**
 * Albertsons and its other brands. It lists the online orders first, and then the receipts from its
 * shops.
 */
export class AlbertsonsProvider extends CookieProvider {
  protected override readonly tokenCookie = 'SWY_SHARED_SESSION';
  protected override readonly renewal = { page: '/order-account/orders', stayMs: 8000 };

  override isSignedOut(exchange: StoreExchange) {
    return isUnauthorized(exchange);
  }

  override getAlertInitialConnect() {
    return `Log into your ${this.store.name ?? 'Albertsons'} account. Dismiss any popups and press profile icon if necessary.`;
  }

  override async isTokenExpired() {
    return !!(await this.orNothing(async () => !hasValidToken(await this.getCurrentCookies())));
  }

  /**
   * If the session has expired, it is renewed before each request: by the site's own service, or
   * else by opening the orders page.
   */
  protected override async ask(write: (cookies: Cookies) => HttpRequest, call: Call) {
    const current = await this.getCurrentCookies();
    const isCurrent = hasValidToken(current);
    // The renewed session consists of only some of the cookies that requests need.
    if (!isCurrent) await this.restoreSession();
    const isValid = isCurrent || (await this.renewBySite(current, call));
    // If the site can't be reached, its page would renew nothing, and the saved session would be
    // replaced by the cookies of that page.
    if (isValid === false && this.canOpenPages(call)) await this.renewCookies();
    return super.ask(write, call);
  }

  private renewBySite(cookies: Cookies, call: Call) {
    return this.orNothing(async () => {
      logMessage('[Albertsons] start refreshCookiesFromResponse');
      const request = {
        url: `${this.getDomain()}/bin/safeway/unified/userinfo`,
        headers: {
          accept: '*/*',
          ...language,
          ...desktop(),
          ...byScript(),
          'x-requested-with': 'XMLHttpRequest',
          'user-agent': DESKTOP_AGENT,
          'upgrade-insecure-requests': '1',
          Cookie: cookiesDictToString(cookies),
        },
        ...followedLink,
      };
      const { exchange, setCookie } = await this.send(request, '', call);
      // A refusal here says nothing about the connection, because the orders page can still renew the
      // session.
      this.upload(exchange, true);
      // Without a new session, the answer could replace the user's cookies by those of a guest.
      if (setCookie.includes(this.tokenCookie)) {
        await writeSiteCookies(this.getDomain(), cookiesIn(setCookie));
      }
      return hasValidToken((await this.refreshCookies()) ?? {});
    });
  }

  private credentialsIn(cookies: Cookies) {
    const { SWY_SHARED_SESSION: session, SWY_SHARED_PII_SESSION_INFO: owner } = cookies;
    if (!isPresent(session)) throw new Error('No SWY_SHARED_SESSION cookie');
    const { accessToken } = recordIn(session);
    if (!accessToken) throw new Error('No accessToken from cookies');
    if (!isPresent(owner)) throw new Error('No SWY_SHARED_PII_SESSION_INFO cookie');
    const { gid } = recordIn(owner);
    if (!gid) throw new Error('No gid from cookies');
    return { customerGuid: gid, accessToken };
  }

  protected listRequest(args: ProviderArgs, cookies: Cookies): HttpRequest {
    const { pageNumber, type } = placeOf(args);
    const { customerGuid, accessToken } = this.credentialsIn(cookies);
    const origin = this.getDomain();
    if (type === 'STORE') {
      return {
        url: `${origin}${RECEIPTS}?page=1`,
        headers: {
          ...mobilePage,
          Authorization: `Bearer ${accessToken}`,
          'Ocp-Apim-Subscription-Key': settings.retailerKeys.albertsons,
          'Ocp-Apim-Trace': 'true',
          origin,
          referrer: `${origin}/customer-account/payment.html`,
        },
        ...followedLink,
      };
    }
    const payLoad = {
      customerGuid,
      ...(pageNumber > 1 && { pageNo: pageNumber }),
      includeMarketplaceOrders: true,
      includeWineOrders: true,
    };
    return this.orderAccount('', { payLoad, token: accessToken }, `${origin}/order-account/orders`);
  }

  private orderAccount(path: string, body: object, referrer?: string): HttpRequest {
    const url = `${this.getDomain()}/order-account/api/order${path}`;
    return {
      url,
      method: 'POST',
      headers: {
        ...mobilePage,
        adrum: 'isAjax:true',
        origin: this.getDomain(),
        referrer: referrer ?? url,
      },
      body: JSON.stringify(body),
      ...followedLink,
    };
  }

  protected readList(text: string, args: ProviderArgs) {
    const { pageNumber, type } = placeOf(args);
    const { orders, loadMore, data }: Orders = JSON.parse(text);
    if (type === 'STORE') {
      const receipts = (data ?? []).flatMap(receipt => {
        const id = receipt.orderId || receipt.transactionId;
        return id ? [[id, { ...receipt, _orderType: 'STORE' }] as const] : [];
      });
      return {
        orderIds: receipts.map(([id]) => id),
        orderDetailsArgs: Object.fromEntries(receipts),
        nextPageArgs: FROM_SHOPS,
        hasNextOrdersPage: false,
      };
    }
    const kept = (orders ?? []).filter(({ event }) => event !== 'CANCELLED');
    return {
      orderIds: kept.map(({ orderNumber }) => orderNumber),
      orderDetailsArgs: {},
      nextPageArgs: loadMore ? { pageNumber: pageNumber + 1, type } : FROM_SHOPS,
      hasNextOrdersPage: true,
      differentTypePaginationArgs: FROM_SHOPS,
    };
  }

  protected orderRequest(orderId: string, _details: unknown, cookies: Cookies) {
    const { accessToken: token } = this.credentialsIn(cookies);
    return this.orderAccount(`/${orderId}`, { payload: { orderId: String(orderId) }, token });
  }

  /** For receipts, the list already contains all details. */
  protected override async readInvoice(request: OrderRequest) {
    const { orderId, orderDetailsArgs } = request.args;
    const receipt = orderDetailsArgs?.[orderId];
    if (receipt?._orderType !== 'STORE') return super.readInvoice(request);
    const exchange = {
      url: `${this.getDomain()}${RECEIPTS}?larderixOrderId=${orderId}`,
      requestMethod: 'GET' as const,
      requestRawBody: null,
      statusCode: 200,
      rawTextResponse: JSON.stringify(receipt),
      cookies: cookiesDictToString(await this.getCurrentCookies()),
      storeId: this.store.id,
      storeConnectionId: request.storeConnectionId,
    };
    return { ...exchange, ...verdictOn(exchange) };
  }
}

function hasValidToken(cookies: Cookies) {
  try {
    const { accessToken } = recordIn(cookies.SWY_SHARED_SESSION);
    return Number(parseJwt(accessToken).exp) + GRACE_SECONDS > Math.floor(Date.now() / 1000);
  } catch {
    return false;
  }
}
