import { useState } from 'react';
import { isRefused } from '../retailers/connectionStatus';
import type { StoreProvider } from '../retailers/providers/StoreProvider';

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
    async signOut(connection?: Parameters<typeof isRefused>[0]) {
      const url = provider().getLogOutWebviewUrl();
      if (url && isRefused(connection) && (await isStillSignedIn())) setLogoutUrl(url);
    },
    async leaveLogoutPage() {
      if (logoutUrl && !(await isStillSignedIn())) setLogoutUrl(undefined);
    },
  };
}
