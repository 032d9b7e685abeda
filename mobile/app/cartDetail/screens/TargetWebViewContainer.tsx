import { useRef, useState } from 'react';
import { useOnMount } from '../../components/hooks/useOnMount';
import { WebView } from '../../components/webPages/WebView';
import { closeScreen } from '../../core/navigation/closeScreen';
import { ToastService } from '../../core/toast/toastService';
import { isOriginOf } from '../../core/utils/pageScripts';
import { alert } from '../../platform/controls/alert';
import type { PageMessage } from '../../platform/controls/WebPage.types';
import { targetPageScript, tokenIn } from '../transfer/targetPageScript';
import { type TransferProps, transferOf } from '../transfer/transferOf';
import { useCartTransfer } from '../transfer/useCartTransfer';

const SIGN_IN =
  'Press the profile icon in the top right to log into your Target account. The items will transfer after you are logged in successfully.';

/**
 * The user signs in on Target's web site. A script in its pages then gets the token that the
 * transfer needs.
 */
function TargetTransfer({ cart, route }: TransferProps) {
  const site = cart.store.url ?? '';
  const [url, setUrl] = useState(site);
  const [script] = useState(() => targetPageScript(cart));
  const [hasToken, setHasToken] = useState(false);
  const isWaiting = useRef(true);
  const wasPrompted = useRef(false);

  const { showTransferingCart, stopWaiting } = useCartTransfer(cart, {
    refusal: 'Could not transfer cart to Target. Please, try again later.',
    onSent: () => setUrl(`${site.replace(/\/$/, '')}/co-cart?xfer=true`),
  });

  useOnMount(showTransferingCart);

  /**
   * Any page can post messages, so the sender is checked. Each page requests a token; only the
   * first one is used.
   */
  function onMessage({ nativeEvent: { data, origin } }: PageMessage) {
    if (!isWaiting.current || !isOriginOf(site, origin)) return;
    if (data === 'guest') {
      if (wasPrompted.current) return;
      wasPrompted.current = true;
      stopWaiting();
      alert('', SIGN_IN);
      return;
    }
    const token = tokenIn(data);
    if (!token) return;
    isWaiting.current = false;
    setHasToken(true);
    showTransferingCart(token);
  }

  /** Without the page, nobody can sign in, and the waiting modal can't be closed for a minute. */
  function onError() {
    if (!isWaiting.current) return;
    stopWaiting();
    ToastService.showNetworkErrorToast();
    closeScreen(route);
  }

  return (
    <WebView
      hideOptions
      injectedScript={hasToken ? undefined : script}
      onError={onError}
      onMessage={onMessage}
      source={{ uri: url }}
    />
  );
}

export default transferOf(TargetTransfer);
