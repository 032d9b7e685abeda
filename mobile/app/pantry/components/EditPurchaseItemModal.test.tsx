import { CombinedGraphQLErrors } from '@apollo/client';
import { act, fireEvent, screen } from '@testing-library/react-native';
import * as pickers from '../../components/pickers/openDatePicker';
import { pass, renderSheet, renderWithStore } from '../../components/testing';
import { invalidateAnswers } from '../../core/data/connection';
import { answerTo, OFFLINE } from '../../core/data/testing';
import { ToastService } from '../../core/toast/toastService';
import { PURCHASES_BY_IDS_QUERY } from '../../products/catalog/productPurchasesCatalog';
import {
  UPDATE_PURCHASE_EXPIRATION_DATE_MUTATION,
  UPDATE_PURCHASE_FROZEN_STATUS_MUTATION,
  UPDATE_PURCHASES,
} from '../catalog/purchaseChangesCatalog';
import { knownPurchase } from '../testing';
import { EditPurchaseItemModal } from './EditPurchaseItemModal';
import { MutatePurchaseModal } from './MutatePurchaseModal';
import { PurchaseQuantityButtons } from './PurchaseQuantityButtons';

const updateStatus = answerTo(UPDATE_PURCHASES);
const setFrozen = answerTo(UPDATE_PURCHASE_FROZEN_STATUS_MUTATION);
const toast = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
jest.spyOn(ToastService, 'hideToasts').mockReturnValue();

const onSaved = jest.fn();
const REFUSED = new CombinedGraphQLErrors({
  errors: [{ message: 'Not today', extensions: { code: 'BAD_REQUEST' } }],
});

const open = (state?: Parameters<typeof knownPurchase>[1]) =>
  renderWithStore(<EditPurchaseItemModal onSaved={onSaved} purchase={knownPurchase('7', state)} />);

const press = async (text: string) => {
  await fireEvent.press(screen.getByText(text));
  await pass(10);
};

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
});
afterEach(() => {
  jest.useRealTimers();
});

test('a removal shows at once, and undoing it restores the quantity', async () => {
  let answerRemoval = () => {};
  updateStatus.mockReturnValueOnce(
    new Promise(resolve => {
      answerRemoval = () => resolve({});
    }),
  );
  await open({ availableQuantity: 0.5 });
  await press('Remove');
  expect(screen.getByText('CONSUMED')).toBeTruthy();

  await press('UNDO');
  expect(screen.getByText('QUANTITY')).toBeTruthy();
  expect(screen.getByText('50%')).toBeTruthy();
  expect(updateStatus).toHaveBeenCalledTimes(1);

  answerRemoval();
  await pass(10);
  expect(updateStatus.mock.calls).toEqual([
    [expect.objectContaining({ purchaseList: ['7'], status: 'Consumed' })],
    [expect.objectContaining({ purchaseList: ['7'], status: 'In Stock' })],
  ]);
});

test('a purchase that was removed in a list stays in the pantry after the sheet has restored it', async () => {
  const purchase = knownPurchase('7');
  await renderWithStore(
    <>
      <PurchaseQuantityButtons deleteTextButton purchase={{ node: purchase }} />
      <EditPurchaseItemModal purchase={purchase} />
    </>,
  );
  await press('REMOVE');
  await press('UNDO');
  expect(screen.getByText('QUANTITY')).toBeTruthy();
  await pass(5000);
  expect(updateStatus.mock.calls).toMatchObject([
    [{ status: 'Consumed' }],
    [{ status: 'In Stock' }],
  ]);
});

test.each([
  ['Remove', () => press('Remove')],
  ['Frozen', () => fireEvent(screen.getByLabelText('Frozen'), 'valueChange', true)],
])('%s, refused: the user reads why, and the purchase stays as it was', async (_, change) => {
  updateStatus.mockRejectedValueOnce(REFUSED);
  setFrozen.mockRejectedValueOnce(REFUSED);
  await open({ expirationWarning: '2024-03-01T00:00:00Z' });
  await change();
  await pass(10);
  expect(onSaved).not.toHaveBeenCalled();
  expect(toast.mock.calls).toEqual([['Not today']]);
  expect(screen.getByText('QUANTITY')).toBeTruthy();
  expect(screen.getByLabelText('Frozen').props.value).toBe(false);
});

test('without a warning date the sheet doesn’t show how fresh the food is', async () => {
  await open({ expirationDate: '2024-03-05T00:00:00Z' });
  expect(screen.queryByText('EDIT EXP. DATE')).toBeNull();
  expect(screen.getByText('SELECT CATEGORY')).toBeTruthy();
});

test('what a housemate does to the purchase shows while the sheet is open', async () => {
  const stored = { id: '7', status: 'IN_STOCK' as const, availableQuantity: 1 };
  const snacks = { edges: [{ node: { id: '2', name: 'Snacks' } }] };
  answerTo(PURCHASES_BY_IDS_QUERY, {
    purchases: {
      edges: [
        {
          node: {
            ...stored,
            pantrycategorySet: snacks,
            product: { id: '9', productName: 'Oat Milk' },
          },
        },
      ],
    },
  });
  await open();
  await screen.findByText('SNACKS');
  expect(screen.getByText('Oat Milk')).toBeTruthy();

  answerTo(PURCHASES_BY_IDS_QUERY);
  invalidateAnswers();
  await screen.findByText('CONSUMED');
  // A deleted purchase can't be brought back.
  expect(screen.queryByText('UNDO')).toBeNull();
});

test('what a housemate deletes from the pantry is gone, although it stays on its receipt', async () => {
  await open({ expirationWarning: '2024-03-01T00:00:00Z' });
  await act(async () => {
    knownPurchase('7', { status: 'PENDING' });
  });
  expect(screen.getByText('CONSUMED')).toBeTruthy();
  expect(screen.queryByText('EDIT EXP. DATE')).toBeNull();
});

test.each([
  ['saved', async () => ({}), ['Expiration date was updated to March 5th, 2027'], false],
  ['offline', async () => Promise.reject(OFFLINE), [], false],
  ['refused', async () => Promise.reject(REFUSED), ['Not today'], true],
])('a new expiration date, %s: the sheet closes unless there is more to do', async (...row) => {
  const [, answer, told, staysOpen] = row;
  answerTo(UPDATE_PURCHASE_EXPIRATION_DATE_MUTATION).mockImplementationOnce(answer);
  const pick = jest.spyOn(pickers, 'openDatePicker').mockReturnValue(() => {});
  await renderSheet(<MutatePurchaseModal purchase={{ node: knownPurchase('7') }} />);
  await press('Edit Expiration Date');
  pick.mock.lastCall?.[0]?.onSelect?.('March 5th, 2027');
  await pass(300);
  expect(toast.mock.calls.flat()).toEqual(told);
  expect(screen.queryByText('Edit Expiration Date') !== null).toBe(staysOpen);
});
