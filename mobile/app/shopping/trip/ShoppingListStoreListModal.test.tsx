import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { CARTS_QUERY } from '../../carts/catalog/cartsCatalog';
import { renderWithStore } from '../../components/testing';
import { client } from '../../core/data/client';
import { answerTo, OFFLINE } from '../../core/data/testing';
import { LOCATION_QUERY } from '../../core/location/locationCatalog';
import { settled } from '../../core/store/testing';
import { knowRosa, rosa } from '../../core/user/testing';
import { STORE_CONNECTIONS_QUERY } from '../../retailers/catalog/storeConnectionsCatalog';
import { COMPLETE_SHOPPING_TRIP_MUTATION } from '../../shoppingList/catalog/shoppingListChangesCatalog';
import { listed, setList } from '../../shoppingList/testing';
import { FIND_STORES_BY_ZIP_CODE_QUERY } from '../../stores/catalog/storesCatalog';
import { ImportPurchasesOptionsModal } from '../../stores/components/ImportPurchasesOptionsModal';
import { ConnectToStoreModal } from './ConnectToStoreModal';
import { ImportingPurchasesModal } from './ImportingPurchasesModal';
import { ShoppingListStoreListModal } from './ShoppingListStoreListModal';

const complete = answerTo(COMPLETE_SHOPPING_TRIP_MUTATION, {
  completeShoppingTrip: { success: true, items: [] },
});
const connections = answerTo(STORE_CONNECTIONS_QUERY);
const location = answerTo(LOCATION_QUERY, { location: { zipCode: '97214' } });
answerTo(CARTS_QUERY);
answerTo(FIND_STORES_BY_ZIP_CODE_QUERY, {
  locationlessStores: { edges: [{ node: { id: '9', name: 'Costco' } }] },
});

const connectedTo = (id: string, name: string, status: string, details = {}) => ({
  node: {
    ...details,
    store: { id, name },
    credentialsStatus: 'Verified',
    credentialsStatusForCurrentDevice: status,
  },
});

type Connection = ReturnType<typeof connectedTo>;

const OWN = { id: '70', nativeWebviewConnected: true, user: { id: rosa.id } };
const SAMS = { id: '71', nativeWebviewConnected: true, user: { id: '99' } };

beforeEach(async () => {
  await client.clearStore();
  knowRosa();
});

/** Renders the question, and returns the function that opens the next sheet. */
async function ask(status: string, storeId?: string, housemates: Connection[] = []) {
  connections.mockResolvedValue({
    usersStoreConnections: { edges: [...housemates, connectedTo('8', 'Walmart', status, OWN)] },
  });
  return open(storeId);
}

async function open(storeId?: string) {
  const store = await renderWithStore(<ShoppingListStoreListModal storeId={storeId} />);
  return () => {
    const { modalVisible, content } = store.getState().modal.optionsModal;
    if (!modalVisible) return undefined;
    const { type, props } = content as unknown as {
      type: { displayName: string };
      props: { store?: { name: string }; storeConnection?: object };
    };
    return [type.displayName, props.store?.name, !!props.storeConnection];
  };
}

test.each([
  ['Verified', ['ImportingPurchasesModal', 'Walmart', true]],
  ['Checking', ['ImportingPurchasesModal', 'Walmart', true]],
  ['Invalid', ['ConnectToStoreModal', 'Walmart', true]],
  ['Not Connected', ['ConnectToStoreModal', 'Walmart', true]],
  ['Exception', ['ImportPurchasesOptionsModal', undefined, false]],
])('a cart went to a store whose connection is "%s" here', async (status, next) => {
  const nextSheet = await ask(status, '8');
  await waitFor(() => expect(nextSheet()).toEqual(next));
  expect(screen.queryByText('Where did you shop?')).toBeNull();
});

test('purchases come from a housemate’s account, whose sign-in this device never has', async () => {
  connections.mockResolvedValue({
    usersStoreConnections: { edges: [connectedTo('8', 'Walmart', 'Not Connected', SAMS)] },
  });
  const nextSheet = await open('8');
  await waitFor(() => expect(nextSheet()).toEqual(['ImportingPurchasesModal', 'Walmart', true]));
});

test('what was paid with another account than the housemate’s stays on the list', async () => {
  setList({ node: { ...listed('1', '100').node, completed: true } });
  const storeConnection = connectedTo('8', 'Walmart', 'Verified', {
    ...SAMS,
    user: { id: '99', firstName: 'Sam' },
  });
  const props = { store: storeConnection.node.store, storeConnection } as unknown as ComponentProps<
    typeof ImportingPurchasesModal
  >;
  const store = await renderWithStore(<ImportingPurchasesModal {...props} />);
  await fireEvent.press(screen.getByText('I used another account'));
  expect(store.getState().modal.optionsModal.content).toMatchObject({ type: ConnectToStoreModal });
  expect(complete).not.toHaveBeenCalled();

  await fireEvent.press(screen.getByText('Okay'));
  await settled();
  expect(complete).toHaveBeenCalledTimes(1);
});

test('one’s own account at a store counts, not that of a housemate', async () => {
  const nextSheet = await ask('Invalid', '8', [connectedTo('8', 'Walmart', 'Verified', SAMS)]);
  await waitFor(() => expect(nextSheet()).toEqual(['ConnectToStoreModal', 'Walmart', true]));
});

test('a store that isn’t connected can be connected', async () => {
  const nextSheet = await ask('Verified');
  await fireEvent.press(await screen.findByText('Costco'));
  expect(nextSheet()).toEqual(['ConnectToStoreModal', 'Costco', false]);
});

test.each([
  ['connected stores', () => connections.mockRejectedValue(OFFLINE)],
  ['place', () => location.mockRejectedValueOnce(OFFLINE)],
])('if the %s can’t be read in a shop, the items can still be imported', async (_, fail) => {
  connections.mockResolvedValue({ usersStoreConnections: { edges: [] } });
  fail();
  const store = await renderWithStore(<ShoppingListStoreListModal />);
  expect(await screen.findByText('No connection')).toBeTruthy();
  await fireEvent.press(screen.getByText('Continue without selecting a store'));
  expect(store.getState().modal.optionsModal.content).toMatchObject({
    type: ImportPurchasesOptionsModal,
  });
});

test('a user without a ZIP code doesn’t see an endless loading sign', async () => {
  location.mockResolvedValueOnce({ location: null });
  await ask('Verified');
  expect(await screen.findByText('Enter your ZIP code')).toBeTruthy();
});
