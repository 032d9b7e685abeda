import { useState } from 'react';
import type { StoreProvider } from '../retailers/providers/StoreProvider';

const REFUSED = ['Invalid', 'Exception'];

/**
 * After a failed sign-in, the retailer's page could go on with the session of the former account.
 * So the page that ends it is shown first, until it has.
 */
export function useFormerSession(provider: () => StoreProvider) {
  const [logoutUrl, setLogoutUrl] = useState<string>();

  const isStillSignedIn = async () => {
    await provider().refreshCookies();
    return provider().isUserLoggedInCookies();
  };

  return {
    logoutUrl,
    async signOut(status?: string | null) {
      const url = provider().getLogOutWebviewUrl();
      if (url && REFUSED.includes(status ?? '') && (await isStillSignedIn())) setLogoutUrl(url);
    },
    async leaveLogoutPage() {
      if (logoutUrl && !(await isStillSignedIn())) setLogoutUrl(undefined);
    },
  };
}
