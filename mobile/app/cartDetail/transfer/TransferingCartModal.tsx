import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import type { ShoppingCartNode } from '../../carts/catalog/cartsCatalog';
import { ThemeButton, ThemeButtonText } from '../../components/buttons/ThemeButton';
import { CustomImage } from '../../components/pictures/CustomImage';
import { useCloseOnBack } from '../../components/sheets/useCloseOnBack';
import { useIsOpen } from '../../components/sheets/useIsOpen';
import { LiveText } from '../../components/waiting/LiveText';
import { openModal } from '../../core/actions/modalActions';
import { logError } from '../../core/logging/log';
import { useSheet } from '../../core/sheets';
import { appStore } from '../../core/store/appStore';
import { LINE_GRAY, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { ToastService } from '../../core/toast/toastService';
import { ItemsNotTransferredModal } from './ItemsNotTransferredModal';
import { askWhetherToKeepItems, isSignInExpired, type RefusedItem } from './sendCart';

const TAKES_TOO_LONG_MS = 66_333;

/** `error` is the back end's message after a refusal; it may be empty. */
export type TransferResult =
  { itemsNotTransferred?: readonly RefusedItem[] | null } | { error: string };

/** The animation that is shown during the transfer. */
const OnItsWay = ({ imageLink }: { imageLink?: string | null }) => (
  <>
    <View style={styles.way}>
      <View style={[styles.disc, styles.own]}>
        <Image
          accessible={false}
          resizeMode="contain"
          source={require('../../../assets/images/logo.png')}
          style={styles.logo}
        />
      </View>
      <Image
        accessible={false}
        resizeMode="contain"
        source={require('../../../assets/icons/loading.gif')}
        style={styles.movement}
      />
      <View style={styles.disc}>
        <CustomImage resizeMode="contain" source={{ uri: imageLink }} style={styles.logo} />
      </View>
    </View>
    <LiveText style={styles.title}>Transferring your cart...</LiveText>
  </>
);

export const TransferingCart = ({ cart }: { cart: ShoppingCartNode }) => (
  <View style={styles.page}>
    <OnItsWay imageLink={cart.store.imageLink} />
  </View>
);

type Props = {
  cart: ShoppingCartNode;
  /** The token for the user's account at the retailer. The modal waits until it is given. */
  accessToken?: string;
  transferCart: (accessToken: string, keepItems: boolean) => Promise<TransferResult>;
  promptEnterCredentials?: () => void;
};

/** Transfers the cart for each new token. The returned function starts another attempt. */
function useTransfer({ cart, accessToken, transferCart, promptEnterCredentials }: Props) {
  const { id, store } = cart;
  const [state, setState] = useState<'transferring' | 'failed' | 'signed out'>('transferring');
  const { closeSheet } = useSheet();
  const isOpen = useIsOpen();
  const isUnderWay = useRef(false);
  const [takesTooLong, setTakesTooLong] = useState(false);

  useEffect(() => {
    if (state !== 'transferring') return;
    const timer = setTimeout(setTakesTooLong, TAKES_TOO_LONG_MS, true);
    return () => clearTimeout(timer);
  }, [state]);

  function onResult(result: TransferResult) {
    if ('error' in result) {
      logError(`Failed to Transfer shopping cart_id: ${id}`);
      const isExpired = isSignInExpired(result.error) && !!promptEnterCredentials;
      setState(isExpired ? 'signed out' : 'failed');
      if (isExpired && isOpen.current) promptEnterCredentials();
      return;
    }
    closeSheet();
    const { itemsNotTransferred: cartItems } = result;
    if (!cartItems?.length) return;
    // The toast about the other products would cover the panel's heading.
    ToastService.hideToasts();
    const content = <ItemsNotTransferredModal cartItems={cartItems} storeName={store.name} />;
    appStore.dispatch(openModal({ content }));
  }

  async function transfer(token: string) {
    if (isUnderWay.current) return;
    isUnderWay.current = true;
    setState('transferring');
    try {
      onResult(await transferCart(token, await askWhetherToKeepItems(cart, token)));
    } catch (error) {
      logError(error);
      closeSheet();
    }
    isUnderWay.current = false;
  }

  const begin = useEffectEvent(transfer);
  useEffect(() => {
    if (accessToken) begin(accessToken);
  }, [accessToken]);

  return { state, takesTooLong, transfer };
}

/**
 * Covers the screen while a cart is transferred. Each new token and each "Try again" starts one
 * attempt.
 */
export function TransferingCartModal(props: Props) {
  const { accessToken } = props;
  const { state, takesTooLong, transfer } = useTransfer(props);
  const { closeSheet } = useSheet();

  const canClose = state !== 'transferring' || takesTooLong;
  useCloseOnBack(() => canClose && closeSheet());

  return (
    <Pressable
      accessible={false}
      disabled={!canClose}
      onPress={closeSheet}
      style={[styles.page, styles.modal]}
    >
      {state === 'signed out' ? (
        <Heading text="Please, confirm your credentials." title="Session expired." />
      ) : takesTooLong ? (
        <Heading
          text="You can Tap to cancel and check back later."
          title="The transfer is taking longer than expected."
        />
      ) : (
        state === 'failed' && <Heading title="Couldn't transfer your cart" />
      )}
      {state === 'transferring' && <OnItsWay imageLink={props.cart.store.imageLink} />}
      {state === 'signed out' && <ThemeButton onPress={closeSheet} text="Continue" wide />}
      {state === 'failed' && (
        <View style={styles.buttons}>
          <ThemeButton onPress={() => accessToken && transfer(accessToken)} text="Try again" wide />
          <ThemeButtonText onPress={closeSheet} style={styles.cancel} text="Cancel" />
        </View>
      )}
    </Pressable>
  );
}
TransferingCartModal.displayName = 'TransferingCartModal';

const Heading = ({ title, text }: { title: string; text?: string }) => (
  <View style={styles.heading}>
    <LiveText accessibilityRole="header" style={styles.title}>
      {title}
    </LiveText>
    {!!text && <Text style={styles.text}>{text}</Text>}
  </View>
);

const styles = StyleSheet.create({
  page: {
    alignItems: 'center',
    backgroundColor: 'white',
    flex: 1,
    gap: 30,
    justifyContent: 'center',
    paddingHorizontal: 30,
  },
  modal: { backgroundColor: 'rgba(255, 255, 255, 0.9)' },
  way: { alignItems: 'center', flexDirection: 'row', gap: 24 },
  disc: {
    alignItems: 'center',
    backgroundColor: 'white',
    borderColor: LINE_GRAY,
    borderRadius: 44,
    borderWidth: 1,
    height: 88,
    justifyContent: 'center',
    width: 88,
  },
  own: { backgroundColor: THEME_GREEN, borderColor: THEME_GREEN },
  logo: { height: 52, width: 56 },
  movement: { height: 30, width: 45 },
  heading: { gap: 8 },
  title: { ...TEXTS.title, textAlign: 'center' },
  text: { ...TEXTS.note, textAlign: 'center' },
  buttons: { maxWidth: 360, width: '100%' },
  cancel: { marginTop: 6, paddingVertical: 12 },
});
