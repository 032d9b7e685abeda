import { useRef, useState } from 'react';
import { useOnMount } from '../../components/hooks/useOnMount';
import { WebView } from '../../components/webPages/WebView';
import { logError } from '../../core/logging/log';
import { closeScreen } from '../../core/navigation/closeScreen';
import { showFailure } from '../../core/toast/failures';
import { ToastService } from '../../core/toast/toastService';
import type { PageMessage } from '../../platform/controls/WebPage.types';
import { settings } from '../../platform/settings/settings';
import { askForAuthorizationUrl, askForToken } from '../transfer/sendCart';
import { type TransferProps, transferOf } from '../transfer/transferOf';
import { useCartTransfer } from '../transfer/useCartTransfer';

/** After signing in, Kroger sends the user to this address, with a code as a parameter. */
const API_ORIGIN = new URL(settings.apiLocation).origin;

const TELL_CODE = `setTimeout(function () {
  if (location.origin !== ${JSON.stringify(API_ORIGIN)}) return;
  var code = new URLSearchParams(location.search).get('code');
  if (code) window.ReactNativeWebView.postMessage(code);
}, 100);`;

/** Shows Kroger's own page, on which the user allows the transfer, and then transfers the cart. */
function KrogerTransfer({ route, cart }: TransferProps) {
  const { store } = cart;
  const site = store.url?.replace(/\/$/, '') ?? '';
  const [url, setUrl] = useState(site);
  const [injectedScript, setInjectedScript] = useState<string>();
  const isAsking = useRef(false);
  const lastCode = useRef<string>(undefined);

  function fail() {
    ToastService.showToastInModal('Could not transfer cart. Please, try again later.');
    closeScreen(route);
  }

  async function promptToAuthorize() {
    const authorizationUrl = await askForAuthorizationUrl(cart.id).catch(logError);
    stopWaiting();
    if (!authorizationUrl) return fail();
    setInjectedScript(TELL_CODE);
    setUrl(authorizationUrl);
  }

  const { showTransferingCart, stopWaiting, uncoverPage } = useCartTransfer(cart, {
    onSent() {
      ToastService.showToastInModal('The products were transfered');
      setInjectedScript(undefined);
      setUrl(`${site}/shopping/cart`);
    },
    onRefused(reason) {
      // If the request is refused even after the user has given permission, asking again would
      // never end.
      if (reason.toLowerCase() === 'unauthorized' && !lastCode.current) {
        uncoverPage();
        promptToAuthorize();
      } else fail();
      return true;
    },
  });

  async function start(code?: string) {
    if (isAsking.current) return;
    isAsking.current = true;
    showTransferingCart();
    try {
      const accessToken = await askForToken(store.id, code);
      if (accessToken) showTransferingCart(accessToken);
      else await promptToAuthorize();
    } catch (error) {
      showFailure(error);
      stopWaiting();
      if (!code) closeScreen(route);
    }
    isAsking.current = false;
  }

  useOnMount(() => start());

  /**
   * Any page can post messages, so the sender is checked. The page with the code may also load
   * twice.
   */
  function onMessage({ nativeEvent: { data: code, origin } }: PageMessage) {
    if (origin !== API_ORIGIN || !code || code === lastCode.current) return;
    lastCode.current = code;
    start(code);
  }

  return (
    <WebView
      hideOptions
      injectedScript={injectedScript}
      key={url}
      onMessage={injectedScript ? onMessage : undefined}
      source={{ uri: url }}
    />
  );
}

export default transferOf(KrogerTransfer);
