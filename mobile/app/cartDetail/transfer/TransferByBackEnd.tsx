import { useRef } from 'react';
import { useOnMount } from '../../components/hooks/useOnMount';
import { WebView } from '../../components/webPages/WebView';
import { closeScreen } from '../../core/navigation/closeScreen';
import { showFailure } from '../../core/toast/failures';
import { ToastService } from '../../core/toast/toastService';
import { alert } from '../../platform/controls/alert';
import type { PageMessage, WebPageHandle } from '../../platform/controls/WebPage.types';
import { askForToken, isSignInExpired } from './sendCart';
import { signInForTransfer } from './storeSignIn';
import type { TransferProps } from './transferOf';
import { useCartTransfer } from './useCartTransfer';

type Props = TransferProps & {
  /** The web site's name, such as "walmart.com". */
  siteName?: string | null;
  appName?: string | null;
  /** The page to open, if it isn't the store's own address. */
  url?: string;
  injectedScript?: string;
  onMessage?: (event: PageMessage) => void;
  /** Resolves when the page is ready to show the transferred products. */
  pageReady?: () => Promise<void>;
};

/**
 * Shows a retailer's web site while the back end transfers the cart to the user's account there.
 */
export function TransferByBackEnd({
  siteName,
  appName,
  url,
  injectedScript,
  onMessage,
  pageReady,
  ...screen
}: Props) {
  const { route, cart } = screen;
  const { proceedOnStoreConnectError } = route.params;
  const page = useRef<WebPageHandle>(null);
  const signIn = () => signInForTransfer(screen);

  const { showTransferingCart, stopWaiting } = useCartTransfer(cart, {
    promptEnterCredentials: signIn,
    // After signing in, the transfer starts again.
    onRefused: isSignInExpired,
    async onSent() {
      await pageReady?.();
      ToastService.showToastInModal('The products were transfered');
      page.current?.reload();
      if (!siteName || !appName) return;
      alert(
        'Login To Your Account',
        `Check that you are logged into ${siteName} to see your transferred items.\n\nYou may need to reload the page to see transferred items.\n\nYou can also finish the checkout in the ${appName} app.`,
      );
    },
  });

  useOnMount(async () => {
    showTransferingCart();
    try {
      const accessToken = await askForToken(cart.store.id);
      if (accessToken) return showTransferingCart(accessToken);
      stopWaiting();
      if (!proceedOnStoreConnectError) return await signIn();
      // The user has just signed in, so asking again would lead to an endless loop.
      ToastService.showToastInModal('Could not transfer cart. Please, try again later.');
      closeScreen(route);
    } catch (error) {
      // After an error it is unknown whether the user is signed in there, so the transfer ends.
      showFailure(error);
      stopWaiting();
      closeScreen(route);
    }
  });

  return (
    <WebView
      getRef={handle => {
        page.current = handle;
      }}
      hideOptions
      injectedScript={injectedScript}
      onMessage={onMessage}
      source={{ uri: url ?? cart.store.url ?? '' }}
    />
  );
}
