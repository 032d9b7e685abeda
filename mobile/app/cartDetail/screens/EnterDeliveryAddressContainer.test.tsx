/*
 * Plays through the delivery address form with prepared back-end answers: first a refused and then
 * an accepted address, and after that two ZIP code lookups that end in the wrong order. The
 * default answers are shared by both tests, which override single replies with the `Once`
 * variants. The helpers act as the user would and, where a request follows, let it settle.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { CHANGE_CART_LOCATION_MUTATION } from '../../carts/catalog/cartChangesCatalog';
import { CART_QUERY } from '../../carts/catalog/cartsCatalog';
import { renderWithStore, screenWith } from '../../components/testing';
import { answerTo } from '../../core/data/testing';
import {
  DELIVERY_ADDRESSES_QUERY,
  SAVE_USER_DELIVERY_ADDRESS_MUTATION,
} from '../../core/location/locationCatalog';
import { settled } from '../../core/store/testing';
import { CLOSEST_STORE_LOCATION_QUERY, ZIP_INFO_QUERY } from '../../stores/catalog/storesCatalog';
import EnterDeliveryAddressContainer from './EnterDeliveryAddressContainer';

// The cart starts at branch 20 of store 8, and the first test moves it to 21.
answerTo(CART_QUERY, {
  shoppingCart: { id: '1', store: { id: '8' }, storeLocation: { id: '20' } },
});
answerTo(DELIVERY_ADDRESSES_QUERY, { deliveryAddresses: { edges: [] } });
/**
 * The city comes in capitals, but the screen is expected to show "Portland, OR".
 */
const findPlace = answerTo(ZIP_INFO_QUERY, { zipCodeInfo: { city: 'PORTLAND', state: 'OR' } });
const closest = answerTo(CLOSEST_STORE_LOCATION_QUERY);
const move = answerTo(CHANGE_CART_LOCATION_MUTATION, {
  changeShoppingCartLocation: { success: true },
});
const save = answerTo(SAVE_USER_DELIVERY_ADDRESS_MUTATION, {
  saveUserDeliveryAddress: { ok: true },
});

const replace = jest.fn();
const show = async () => {
  await renderWithStore(
    screenWith(EnterDeliveryAddressContainer, {
      navigation: { replace },
      route: { params: { cartId: '1' } },
    }),
  );
  await act(settled);
};
const type = (field: string, text: string) =>
  act(async () => {
    fireEvent.changeText(screen.getByLabelText(field), text);
  });
/**
 * The lookup of the place starts on blur, so typing a ZIP code isn't enough to find the city.
 */
const leaveZipCode = () =>
  act(async () => {
    fireEvent(screen.getByLabelText('ZIP CODE'), 'blur');
    await settled();
  });
const goOn = () =>
  act(async () => {
    fireEvent.press(screen.getByText('Continue'));
    await settled();
  });

test('an existing address is saved, and the cart changes to the nearest branch', async () => {
  await show();
  await type('ADDRESS LINE 1', '1 Main Street');
  await type('ZIP CODE', '97214');
  // The ZIP code field hasn't been left yet, so no place is known and pressing the button must
  // save nothing.
  await goOn();
  expect(save).not.toHaveBeenCalled();

  await leaveZipCode();
  expect(screen.getByText('Portland, OR')).toBeVisible();
  closest.mockResolvedValueOnce({
    closestStoreLocation: { valid: false, message: 'No such street' },
  });
  await goOn();
  expect(screen.getByText('No such street')).toBeVisible();

  // Correcting the street must keep the place that was found: the ZIP code field isn't left again
  // before the next attempt.
  await type('ADDRESS LINE 1', '2 Main Street');
  closest.mockResolvedValueOnce({
    closestStoreLocation: { valid: true, storeLocation: { id: '21' } },
  });
  await goOn();
  expect(closest).toHaveBeenLastCalledWith({
    address: '2 Main Street, Portland, OR',
    storeId: '8',
  });
  expect(move).toHaveBeenCalledWith({ cartId: '1', locationId: '21' });
  // One call in all, so the refused address wasn't saved.
  expect(save).toHaveBeenCalledTimes(1);
  expect(replace).toHaveBeenCalledWith('CartContainer', expect.objectContaining({ cartId: '1' }));
});

test('a corrected ZIP code is accepted, even if the answer for the wrong one comes later', async () => {
  // Held open by hand, so that the answer for 97215 can arrive after the one for 97213.
  const wrong = Promise.withResolvers<object>();
  await show();
  findPlace.mockReturnValueOnce(wrong.promise);
  await type('ZIP CODE', '97215');
  await leaveZipCode();
  await type('ZIP CODE', '97213');
  await leaveZipCode();
  // If the last answer to arrive simply won, the place would now change to the other city.
  wrong.resolve({ zipCodeInfo: { city: 'ELSEWHERE', state: 'OR' } });
  await act(settled);
  expect(screen.getByText('Portland, OR')).toBeVisible();
});
