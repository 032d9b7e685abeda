import { isLocked } from './moods.ts';
import { json, type Shop, shopSite, tokenOf } from './shop.ts';
import { page, type Visit } from './site.ts';

const LIFETIME_SECONDS = 900;

const refreshTokenOf = (account: string) => Buffer.from(account).toString('base64url');

/** Only the refresh token is needed to renew a session. */
function renewedTokens({ body }: Visit) {
  const token = new URLSearchParams(body).get('refresh_token') ?? '';
  const account = Buffer.from(token, 'base64url').toString();
  if (!account.includes('@') || isLocked(account)) return json({ error: 'invalid_grant' }, 400);
  const made = tokenOf({ sub: account }, LIFETIME_SECONDS);
  return json({
    access_token: made,
    id_token: made,
    refresh_token: token,
    expires_on: Math.floor(Date.now() / 1000) + LIFETIME_SECONDS,
    id_token_expires_in: LIFETIME_SECONDS,
    refresh_token_expires_in: 86_400,
  });
}

function accountIn({ headers }: Visit) {
  const token = String(headers.authorization ?? headers['costco-x-authorization'] ?? '');
  const [, content] = token.split('.');
  return content && JSON.parse(Buffer.from(content, 'base64url').toString()).sub;
}

type TokenShop = Pick<Shop, 'name' | 'signInPath' | 'answer'> & {
  /** What the pages store in the browser in addition to the refresh token, by key. */
  identity: Record<string, unknown>;
  menu?: string;
};

/** A retailer whose pages store the session's tokens in the browser's local storage. */
export const tokenShop = ({ identity, menu = '', ...shop }: TokenShop) =>
  shopSite({
    ...shop,
    session: () => ({}),
    accountIn,
    isSignedIn: visit => !!accountIn(visit),
    turnAway: () => json({ message: 'Unauthorized' }, 401),
    forAnybody: visit =>
      visit.path.endsWith('/oauth2/v2.0/token') ? renewedTokens(visit) : undefined,
    home: ({ cookies }) => {
      const secret = refreshTokenOf(cookies.get('customer') ?? '');
      const kept = {
        refresh: { credentialType: 'RefreshToken', secret },
        ...identity,
      };
      const stored = Object.entries(kept).map(([key, value]) => [
        key,
        typeof value === 'string' ? value : JSON.stringify(value),
      ]);
      return page(
        shop.name,
        `<p>You are signed in.</p>${menu}`,
        `<script>for (const [key, text] of ${JSON.stringify(stored)}) localStorage.setItem(key, text);</script>`,
      );
    },
  });
