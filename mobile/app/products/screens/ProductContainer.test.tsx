/*
 * Opens the product screen on its own, without its query and mutation wrappers, and presses its
 * buttons against fake answers. Each test hands its fake mutations to open, which fills in the
 * remaining props, and then looks at what the shared toast recorder heard, which labels are shown
 * or which changes were sent. Refreshing is stubbed throughout, so what the screen shows after a
 * change comes from its own state and the given props.
 */
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, screen, userEvent } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { renderWithStore } from '../../components/common/testing';
import { saveUnlessUndone } from '../../core/session/savesInOrder';
import { ToastService } from '../../core/toast/toastService';
import { lineOf } from '../../pantry/changePurchases';
import * as refreshes from '../refreshProduct';
import { ProductContainerPure } from './ProductContainer';

type Props = ComponentProps<typeof ProductContainerPure>;

const milk = { id: '7', productName: 'Milk', isUserFavorite: false, default: true };

/**
 * Hears only the subtitle of a toast, so a single message is expected as [[words]].
 */
const told = jest.fn();
ToastService.setToastRef({ show: ({ subtitle }) => told(subtitle), hideAll: () => {} });

// The recorder is shared by the tests, so calls left over from one would be counted in the next.
beforeEach(() => {
  told.mockClear();
  jest.spyOn(refreshes, 'refreshProduct').mockResolvedValue([undefined, undefined]);
});

/**
 * The given props come last and replace a default whole: a purchaseHistoryQuery passed in must
 * bring its own data.
 */
const open = (props: object) =>
  renderWithStore(
    <NavigationContainer>
      <ProductContainerPure
        {...({
          route: { params: { node: { product: milk } } },
          productQuery: { data: { product: milk } },
          purchaseHistoryQuery: { data: { householdPurchases: { edges: [] } } },
          shoppingListProductQuery: {},
          ...props,
        } as unknown as Props)}
      />
    </NavigationContainer>,
  );

const offline = async () => {
  throw new Error('Network request failed');
};
const LOST_NETWORK = 'Lost network connection. Please, try again later.';

test.each([
  ['added', { purchase: { id: '1' } }, 'The product was added to your pantry'],
  ['refused', { purchase: null, message: 'It is there already' }, 'It is there already'],
  ['offline', undefined, LOST_NETWORK],
])('adding to the pantry, %s: the user is told', async (_, answer, words) => {
  const createPurchase = answer ? async () => ({ data: { createPurchase: answer } }) : offline;
  await open({ createPurchase });
  await fireEvent.press(screen.getByText('ADD TO PANTRY'));
  expect(told.mock.calls).toEqual([[words]]);
});

test('what was just removed can be bought anew: the removal is saved first', async () => {
  const sent: string[] = [];
  // Logs the change when it is called, not when it is built, so sent keeps the real order.
  const send = (change: string, answer?: object) => async () => {
    sent.push(change);
    return { data: { createPurchase: answer } };
  };
  const edges = [{ node: { id: '1', status: 'CONSUMED' } }];
  await open({
    purchaseHistoryQuery: { data: { householdPurchases: { edges } } },
    createPurchase: send('purchase', { purchase: { id: '2' } }),
  });
  saveUnlessUndone([lineOf('1')], send('removal'), 3000);
  await fireEvent.press(screen.getByText('ADD TO PANTRY'));
  expect(sent).toEqual(['removal', 'purchase']);
});

test('a mark that could not be saved is taken back', async () => {
  let fail: (error: Error) => void = () => {};
  // The executor runs at once, so fail is already the real reject when the test calls it.
  const answer = new Promise((_, reject) => {
    fail = reject;
  });
  await open({ toggleFavorite: () => answer });
  // Awaited only after the failure, since the optimistic label has to be seen while the answer is
  // still outstanding.
  const pressed = fireEvent.press(screen.getByText('Save'));
  await screen.findByText('Saved');
  await act(async () => fail(new Error('Network request failed')));
  await pressed;
  await screen.findByText('Save');
  expect(told.mock.calls).toEqual([[LOST_NETWORK]]);
});

test.each([
  ['ADD TO PANTRY', 'createPurchase'],
  ['ADD TO LIST', 'addProductsToShoppingList'],
  ['Save', 'toggleFavorite'],
])('a double tap on "%s" sends one change', async (name, change) => {
  // Never settles, so the second tap meets the first change still under way.
  const send = jest.fn(() => new Promise(() => {}));
  await open({ [change]: send });
  const user = userEvent.setup();
  await user.press(screen.getByText(name));
  await user.press(screen.getByText(name === 'Save' ? 'Saved' : name));
  expect(send).toHaveBeenCalledTimes(1);
});
