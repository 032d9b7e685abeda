import { fireEvent, screen } from '@testing-library/react-native';
import { pass, renderWithStore } from '../../components/common/testing';
import { client } from '../../core/graphql/client';
import { ToastService } from '../../core/toast/toastService';
import { knownPurchase } from '../testing';
import EditPurchaseItemModal from './EditPurchaseItemModal';
import PurchaseQuantityButtons from './PurchaseQuantityButtons';

const mutate = jest.spyOn(client, 'mutate');
const networkToast = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();
jest.spyOn(ToastService, 'hideToasts').mockReturnValue();
jest.spyOn(client, 'query').mockResolvedValue({ data: undefined } as never);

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

test('a removal shows at once, and its undoing is sent after it', async () => {
  let answerRemoval = () => {};
  mutate.mockImplementationOnce(
    () =>
      new Promise(resolve => {
        answerRemoval = () => resolve({} as never);
      }),
  );
  mutate.mockResolvedValue({} as never);
  await open({ availableQuantity: 3 });
  await press('Remove');
  expect(screen.getByText('CONSUMED')).toBeTruthy();

  await press('UNDO');
  expect(screen.getByText('QUANTITY')).toBeTruthy();
  expect(screen.getByText('1')).toBeTruthy();
  expect(mutate).toHaveBeenCalledTimes(1);

  answerRemoval();
  await pass(10);
  expect(mutate.mock.calls.map(([{ variables }]) => variables)).toEqual([
    { purchaseList: ['7'], status: 'Consumed' },
    { purchaseList: ['7'], status: 'In Stock' },
  ]);
});

test('what was just removed in a list stays, once the sheet has brought it back', async () => {
  mutate.mockResolvedValue({} as never);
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
  expect(mutate.mock.calls.map(([{ variables }]) => variables?.status)).toEqual([
    'Consumed',
    'In Stock',
  ]);
});

test.each([
  ['Remove', () => press('Remove'), ['CONSUMEDfalse', 'IN_STOCKfalse']],
  [
    'Frozen',
    () => fireEvent(screen.getByLabelText('Frozen'), 'valueChange', true),
    ['IN_STOCKtrue', 'IN_STOCKfalse'],
  ],
])('%s, refused: the user and the opener hear of it', async (_, change, expected) => {
  mutate.mockRejectedValueOnce(new Error('Network request failed'));
  await open({ expirationWarning: '2024-03-01T00:00:00Z' });
  await change();
  await pass(10);
  expect(told()).toEqual(expected);
  expect(networkToast).toHaveBeenCalledTimes(1);
  expect(screen.getByText('QUANTITY')).toBeTruthy();
});

test('without a warning date there is nothing to say about its freshness', async () => {
  await open({ expirationDate: '2024-03-05T00:00:00Z' });
  expect(screen.queryByText('EDIT EXP. DATE')).toBeNull();
  expect(screen.getByText('SELECT CATEGORY')).toBeTruthy();
});
