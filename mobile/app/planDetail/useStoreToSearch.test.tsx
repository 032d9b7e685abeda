import { screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { CARTS_QUERY } from '../carts/catalog/cartsCatalog';
import { pass, renderWithStore } from '../components/testing';
import { answerTo } from '../core/data/testing';
import { topModal } from '../core/store/slices/modal';
import { knowRosa, rosasHousehold } from '../core/user/testing';
import { useStoreToSearch } from './useStoreToSearch';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useIsFocused: () => true,
}));

jest.useFakeTimers();

const cart = (id: string, storeId: string) => ({ id, store: { id: storeId } });
const north = { cartId: '3', storeId: 'north' };
answerTo(CARTS_QUERY, {
  shoppingCarts: { edges: [{ node: cart('3', 'north') }, { node: cart('4', 'south') }] },
});

function Search({ given }: { given?: typeof north }) {
  const { data } = useStoreToSearch({ store: given }).storeQuery;
  return <Text>{data ? `${data.storeId} ${data.cartId}` : 'none'}</Text>;
}

test.each([
  ['the given store', 'south', north, 'north 3', false],
  ['else the preferred one', 'south', undefined, 'south 4', false],
  ['else the user is asked', undefined, undefined, 'none', true],
])('%s', async (_, preferred, given, shown, isAsked) => {
  knowRosa({
    household: { ...rosasHousehold, preferredStore: preferred ? { id: preferred } : null },
  });
  const store = await renderWithStore(<Search given={given} />);
  await pass(1000);
  expect(screen.getByText(shown)).toBeTruthy();
  expect(!!topModal(store.getState())).toBe(isAsked);
});
