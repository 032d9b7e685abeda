import { fireEvent, screen } from '@testing-library/react-native';
import { pass, renderWithStore } from '../../components/testing';
import { answerTo, FAULT } from '../../core/graphql/testing';
import { ToastService } from '../../core/toast/toastService';
import {
  UPDATE_PURCHASE_ADDITIONAL_INFO,
  UPDATE_PURCHASE_FROZEN_STATUS_MUTATION,
  UPDATE_PURCHASES,
} from '../catalog/purchaseChangesCatalog';
import { knownPurchase } from '../testing';
import { EditPurchaseItemModal } from './EditPurchaseItemModal';
import { PurchaseQuantityButtons } from './PurchaseQuantityButtons';

const updateStatus = answerTo(UPDATE_PURCHASES);
const removeInList = answerTo(UPDATE_PURCHASE_ADDITIONAL_INFO);
const setFrozen = answerTo(UPDATE_PURCHASE_FROZEN_STATUS_MUTATION);
const networkToast = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();
jest.spyOn(ToastService, 'hideToasts').mockReturnValue();

const onUpdatePurchase = jest.fn();
const told = () => onUpdatePurchase.mock.calls.map(([{ status, frozen }]) => status + frozen);

const open = (state?: Parameters<typeof knownPurchase>[1]) =>
  renderWithStore(
    <EditPurchaseItemModal
      onUpdatePurchase={onUpdatePurchase}
      purchase={knownPurchase('7', state)}
    />,
  );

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
    [{ purchaseList: ['7'], status: 'Consumed' }],
    [{ purchaseList: ['7'], status: 'In Stock' }],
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
  expect(removeInList.mock.calls).toMatchObject([[{ status: 'Consumed' }]]);
  expect(updateStatus.mock.calls).toMatchObject([[{ status: 'In Stock' }]]);
});

test.each([
  ['Remove', () => press('Remove'), ['CONSUMEDfalse', 'IN_STOCKfalse']],
  [
    'Frozen',
    () => fireEvent(screen.getByLabelText('Frozen'), 'valueChange', true),
    ['IN_STOCKtrue', 'IN_STOCKfalse'],
  ],
])('%s, refused: the user and the opener hear of it', async (_, change, expected) => {
  updateStatus.mockRejectedValueOnce(FAULT);
  setFrozen.mockRejectedValueOnce(FAULT);
  await open({ expirationWarning: '2024-03-01T00:00:00Z' });
  await change();
  await pass(10);
  expect(told()).toEqual(expected);
  expect(networkToast).toHaveBeenCalledTimes(1);
  expect(screen.getByText('QUANTITY')).toBeTruthy();
});

test('without a warning date the sheet doesn’t show how fresh the food is', async () => {
  await open({ expirationDate: '2024-03-05T00:00:00Z' });
  expect(screen.queryByText('EDIT EXP. DATE')).toBeNull();
  expect(screen.getByText('SELECT CATEGORY')).toBeTruthy();
});
