/*
 * Looks for a product to replace a cart line, or to cover a list item that the cart lacks. The
 * cart is read first; `useWish` then works out from it and the item ids what is wanted, and the
 * search is mounted when both are there. Submitted text drives the query, and the product chosen
 * among the candidates goes to `swap`.
 */
import { useRef, useState } from 'react';
import { StyleSheet, type TextInputInstance, View } from 'react-native';
import type { ShoppingCartNode } from '../../carts/catalog/cartsCatalog';
import { useCart, useSwappableProducts } from '../../carts/catalog/useCarts';
import { withPackageSize } from '../../carts/useStoreSearch';
import { SearchHeader } from '../../components/headers/SearchHeader';
import { useWhen } from '../../components/hooks/useWhen';
import { Loading } from '../../components/waiting/Loading';
import { TryAgain } from '../../components/waiting/TryAgain';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { closeScreen } from '../../core/navigation/closeScreen';
import { NavigationService } from '../../core/navigation/navigationService';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { whyUnread } from '../../core/toast/failures';
import { ToastService } from '../../core/toast/toastService';
import { CartLocationHeader } from '../../storeSearch/components/CartLocationHeader';
import { SwapCandidates } from '../components/SwapCandidates';
import { whyGone } from '../useOpenedLine';
import { useSwap } from '../useSwap';
import { useWish, type Wish } from '../useWish';

type Screen = ScreenProps<'SwapProductContainer'>;

function Search({ cart, wish, ...screen }: Screen & { cart: ShoppingCartNode; wish: Wish }) {
  const { line, name } = wish;
  // The text in the field and the text searched for are kept apart, so typing doesn't change the
  // results until it is submitted. Submitting blanks does nothing.
  const [text, setText] = useState(name);
  // Without a search text, the back end returns products similar to the present one.
  const [firstSearch] = useState(line ? undefined : name);
  // For a cart line this starts undefined, and any submitted text counts as the user's own search.
  // For a missing item named "milk" it starts as "milk", and submitting that again unchanged
  // doesn't count as one.
  const [searched, setSearched] = useState(firstSearch);
  const field = useRef<TextInputInstance | null>(null);
  const { data, error, refetch } = useSwappableProducts({
    cartId: cart.id,
    item: line,
    searchQuery: searched,
    isOwnSearch: searched !== firstSearch,
  });
  const { isSwapping, swap } = useSwap({ ...screen, cart, wish });
  // Undefined until there is an answer, as opposed to an empty list. An error therefore replaces
  // the results when there are none to show, and not when earlier ones are still at hand.
  const candidates = data?.shoppingCartSwappableProducts.edges.map(withPackageSize);

  // Leaves `searched` alone, so the present results stay until other words are submitted.
  const reset = () => {
    setText('');
    field.current?.focus();
  };
  // The store may use another name than the shopping list. So after an empty first search, the
  // field is cleared once for other words.
  const foundNothing = candidates?.length === 0 && searched === firstSearch && !line;
  // While the answer is awaited, the length is undefined and not 0, so the field isn't cleared too
  // early.
  useWhen(foundNothing, reset);

  // A lone "-" becomes an empty text, and the hint is left out. With "2 cups" and the name "milk",
  // it reads "You need 2 cups of milk".
  const amount = wish.amount.replace('-', '').trim();
  return (
    <>
      <SearchHeader
        back
        getRef={({ _root }) => {
          // The header hands over a wrapper, and the input itself is its `_root`. `reset` needs it
          // to set the focus.
          field.current = _root;
        }}
        onBack={NavigationService.goBack}
        onChangeText={setText}
        onResetSearch={reset}
        onSubmit={() => text.trim() && setSearched(text)}
        placeholder="Search for a replacement"
        value={text}
      />
      <CartLocationHeader
        storeImageLink={cart.store.imageLink}
        storeLocationName={cart.storeLocation?.name ?? cart.store.name}
      />
      {isSwapping ? (
        <Loading />
      ) : error && !candidates ? (
        <TryAgain onPress={() => refetch()} reason={whyUnread(error)} />
      ) : (
        <SwapCandidates
          candidates={candidates}
          current={line}
          needed={amount ? `You need ${amount} of ${name}` : ''}
          onSwap={swap}
          term={searched ?? name}
        />
      )}
    </>
  );
}

/** Lets the user find another product for a cart item, or one for a missing list item. */
export default function SwapProductContainer(screen: Screen) {
  const { cartId, slItemIds } = screen.route.params;
  const cartQuery = useCart(cartId);
  const cart = cartQuery.data?.shoppingCart;
  const { wish, isGone } = useWish(cart, slItemIds);
  // Without a wish, the render below would go on showing the spinner, so the screen closes and a
  // toast tells why.
  useWhen(isGone, () => {
    closeScreen(screen.route);
    ToastService.showToast(whyGone(cart));
  });
  return (
    <View style={styles.screen}>
      <WhenKnown query={cartQuery}>
        {({ shoppingCart }) =>
          shoppingCart && wish ? (
            <Search {...screen} cart={shoppingCart} wish={wish} />
          ) : (
            <Loading />
          )
        }
      </WhenKnown>
    </View>
  );
}

const styles = StyleSheet.create({ screen: { backgroundColor: 'white', flex: 1 } });
