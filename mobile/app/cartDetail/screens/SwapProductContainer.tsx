import { useRef, useState } from 'react';
import { StyleSheet, type TextInputInstance, View } from 'react-native';
import { useSwappableProducts } from '../../carts/catalog/useCarts';
import { withPackageSize } from '../../carts/useStoreSearch';
import { SearchHeader } from '../../components/headers/SearchHeader';
import { useWhen } from '../../components/hooks/useWhen';
import { Loading } from '../../components/waiting/Loading';
import { TryAgain } from '../../components/waiting/TryAgain';
import { NavigationService } from '../../core/navigation/navigationService';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { whyUnread } from '../../core/toast/failures';
import { CartLocationHeader } from '../../storeSearch/components/CartLocationHeader';
import { SwapCandidates } from '../components/SwapCandidates';
import { useSwap } from '../useSwap';

/** Lets the user find another product for a cart item, or one for a missing list item. */
export default function SwapProductContainer(screen: ScreenProps<'SwapProductContainer'>) {
  const { params } = screen.route;
  const { cartId, cart, item, slItemName = '', formattedQuantity } = params;
  const [text, setText] = useState(slItemName);
  // Without a search text, the back end returns products similar to the present one.
  const [searched, setSearched] = useState(params.searchQuery);
  const field = useRef<TextInputInstance | null>(null);
  const { data, error, refetch } = useSwappableProducts({ cartId, item, searchQuery: searched });
  const { isSwapping, swap } = useSwap(screen);
  const candidates = data?.shoppingCartSwappableProducts.edges.map(withPackageSize);

  const reset = () => {
    setText('');
    field.current?.focus();
  };
  // The store may use another name than the shopping list. So after an empty first search, the
  // field is cleared once for other words.
  const foundNothing = candidates?.length === 0 && searched === params.searchQuery && !item;
  useWhen(foundNothing, reset);

  const amount = formattedQuantity?.replace('-', '').trim();
  return (
    <View style={styles.screen}>
      <SearchHeader
        back
        getRef={({ _root }) => {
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
          current={item}
          needed={amount ? `You need ${amount} of ${slItemName}` : ''}
          onSwap={swap}
          term={searched ?? slItemName}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ screen: { backgroundColor: 'white', flex: 1 } });
