import { useEffect, useRef } from 'react';
import type { ShoppingCartNode } from '../../carts/catalog/cartsCatalog';
import { closeOneModal, openModal } from '../../core/actions/modalActions';
import { appStore } from '../../core/store/appStore';
import { showFailure } from '../../core/toast/failures';
import { ToastService } from '../../core/toast/toastService';
import { promptTransferredSlItems } from '../../shoppingList/shoppingActions';
import { sendCart } from './sendCart';
import { TransferingCartModal, type TransferResult } from './TransferingCartModal';

type Options = {
  onSent: () => void | Promise<void>;
  /** The message when the retailer or the back end refuses the transfer. */
  refusal?: string;
  /** Handles a refusal. Returns true if no message is needed. */
  onRefused?: (reason: string) => boolean;
  promptEnterCredentials?: () => void;
};

/** Transfers a cart to its retailer while the screen shows the retailer's page. */
export function useCartTransfer(cart: ShoppingCartNode, options: Options) {
  const {
    onSent,
    refusal = 'Could not transfer cart. Please, try again later.',
    onRefused,
    promptEnterCredentials,
  } = options;
  const isSent = useRef(false);
  const shown = useRef<React.ReactNode>(undefined);
  const isWaiting = useRef(false);

  useEffect(
    () => () => {
      if (isWaiting.current) appStore.dispatch(closeOneModal(shown.current));
      // The user may have bought the transferred products on the retailer's page.
      if (isSent.current) appStore.dispatch(promptTransferredSlItems({ cartId: cart.id }));
    },
    [cart.id],
  );

  async function transferCart(accessToken: string, keepItems: boolean): Promise<TransferResult> {
    try {
      const answer = await sendCart(cart, accessToken, keepItems);
      if (answer.success) {
        isSent.current = true;
        await onSent();
        return answer;
      }
      const error = answer.message ?? '';
      if (!onRefused?.(error)) ToastService.showToastInModal(refusal);
      return { error };
    } catch (error) {
      showFailure(error);
      return { error: '' };
    }
  }

  /**
   * Without a token, this only shows that the transfer is being prepared. With a token, it starts
   * an attempt.
   */
  function showTransferingCart(accessToken?: string) {
    const content = (
      <TransferingCartModal
        accessToken={accessToken}
        cart={cart}
        promptEnterCredentials={promptEnterCredentials}
        transferCart={transferCart}
      />
    );
    shown.current = content;
    isWaiting.current = !accessToken;
    appStore.dispatch(openModal({ content }));
  }

  /** Closes the modal in any state, so that the user sees the retailer's page. */
  function uncoverPage() {
    appStore.dispatch(closeOneModal(shown.current));
    isWaiting.current = false;
  }

  return {
    showTransferingCart,
    uncoverPage,
    stopWaiting: () => isWaiting.current && uncoverPage(),
  };
}
