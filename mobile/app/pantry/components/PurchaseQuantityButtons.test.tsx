import { CombinedGraphQLErrors } from '@apollo/client';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';
import { pass, renderWithStore } from '../../components/testing';
import { sendChangesNow } from '../../core/data/connection';
import { answerTo } from '../../core/data/testing';
import { ToastService } from '../../core/toast/toastService';
import {
  UPDATE_PURCHASE_QUANTITY_MUTATION,
  UPDATE_PURCHASES,
} from '../catalog/purchaseChangesCatalog';
import { useCurrentPurchase } from '../catalog/useCurrentPurchase';
import { knownPurchase } from '../testing';
import {
  PurchaseQuantityButtons,
  type PurchaseQuantityButtonsProps,
} from './PurchaseQuantityButtons';

const save = answerTo(UPDATE_PURCHASE_QUANTITY_MUTATION);
const remove = answerTo(UPDATE_PURCHASES);
const toast = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
const undoToast = jest.spyOn(ToastService, 'showToastInModalWithAction').mockReturnValue();

const refusal = new CombinedGraphQLErrors({
  errors: [{ message: 'Not today', extensions: { code: 'BAD_REQUEST' } }],
});

const press = (name: string) => fireEvent.press(screen.getAllByLabelText(name)[0]);
const sent = () => save.mock.calls.map(([variables]) => variables);

/** A row that shows the purchase from the cache, as lists do. */
function Row({
  node,
  ...buttons
}: Partial<PurchaseQuantityButtonsProps> & { node: { id: string } }) {
  return <PurchaseQuantityButtons {...buttons} purchase={{ node: useCurrentPurchase(node) }} />;
}

function ReusedRow({ nodes }: { nodes: { id: string }[] }) {
  const [index, setIndex] = useState(0);
  return (
    <>
      <Row deleteTextButton node={nodes[index]} />
      <Text onPress={() => setIndex(1)}>scroll</Text>
    </>
  );
}

const open = (availableQuantity: number, buttons: Partial<PurchaseQuantityButtonsProps> = {}) =>
  renderWithStore(<Row {...buttons} node={knownPurchase('7', { availableQuantity })} />);

const answerWith = (availableQuantity: number) => async () => ({
  updatePurchase: { purchase: { id: '7', status: 'IN_STOCK' as const, availableQuantity } },
});

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
});
afterEach(async () => {
  await pass(10_000);
  jest.useRealTimers();
});

test.each([
  [0.9, 'More', '1'],
  [0.95, 'More', '1.05'],
  [1, 'More', '2'],
  [2, 'Less', '1'],
  [1.5, 'Less', '0.5'],
  [1.05, 'Less', '0.1'],
  [1, 'Less', '0.9'],
  [0.2, 'Less', '0.1'],
  [0.05, 'Less', '0.1'],
])('%d, %s: %s', async (quantity, button, expected) => {
  await open(quantity);
  await press(button);
  expect(
    screen.getByText(Number(expected) < 1 ? `${Number(expected) * 100}%` : expected),
  ).toBeTruthy();
  await pass(800);
  expect(sent()).toMatchObject([{ purchaseId: '7', availableQuantityFloat: Number(expected) }]);
});

test('of many quick presses the last quantity is sent, and older answers don’t change it', async () => {
  let answerFirst = () => {};
  save.mockImplementationOnce(
    () =>
      new Promise(resolve => {
        answerFirst = () => answerWith(3)().then(resolve);
      }),
  );
  await open(1);
  await press('More');
  await press('More');
  await pass(800);
  await press('More');
  answerFirst();
  await pass(100);
  expect(screen.getByText('4')).toBeTruthy();

  save.mockImplementationOnce(answerWith(4));
  await pass(800);
  expect(sent().map(variables => variables?.availableQuantityFloat)).toEqual([3, 4]);
  expect(screen.getByText('4')).toBeTruthy();
});

test('a quantity that is refused returns to the stored one', async () => {
  save.mockRejectedValueOnce(refusal);
  await open(2);
  await press('More');
  await pass(800);
  // The cache tells of a change a moment later.
  await pass(1);
  expect(screen.getByText('2')).toBeTruthy();
  expect(toast).toHaveBeenCalledWith('Not today');
});

test('a removal can be undone for three seconds, and not afterwards', async () => {
  const afterRemove = jest.fn();
  await open(0.1, { undoText: 'Removed', afterRemove });
  await press('Remove');
  await pass(2999);
  await act(undoToast.mock.calls[0][2]);
  await pass(5000);
  expect(remove).not.toHaveBeenCalled();

  await press('Remove');
  await pass(3000);
  await act(undoToast.mock.calls[1][2]);
  expect(remove.mock.calls).toMatchObject([[{ purchaseList: ['7'], status: 'Consumed' }]]);
  expect(afterRemove).toHaveBeenCalledTimes(1);
});

test('after a refused removal the purchase comes back', async () => {
  const afterRemove = jest.fn();
  remove.mockRejectedValueOnce(refusal);
  await open(0.1, { afterRemove });
  await press('Remove');
  await pass(50);
  expect(afterRemove).not.toHaveBeenCalled();
  expect(toast).toHaveBeenCalledWith('Not today');
  expect(screen.getByText('10%')).toBeTruthy();
});

test('changes are saved for the right purchase if the list shows another one in its place', async () => {
  const nodes = [knownPurchase('7'), knownPurchase('8', { availableQuantity: 5 })];
  await renderWithStore(<ReusedRow nodes={nodes} />);
  await press('More');
  await fireEvent.press(screen.getByText('REMOVE'));
  await fireEvent.press(screen.getByText('scroll'));
  expect(screen.getByText('5')).toBeTruthy();
  await pass(3000);
  expect(sent()).toMatchObject([{ purchaseId: '7' }]);
  expect(remove.mock.calls).toMatchObject([[{ purchaseList: ['7'] }]]);
  expect(screen.getByText('5')).toBeTruthy();
});

test('waiting changes are sent before the user signs out', async () => {
  await open(1);
  await press('More');
  await act(sendChangesNow);
  expect(sent()).toMatchObject([{ availableQuantityFloat: 2 }]);
});

test('a purchase that its host removes is not removed here', async () => {
  await open(0.1, { onRemoveReplace: jest.fn() });
  await press('Remove');
  await pass(5000);
  expect(remove).not.toHaveBeenCalled();
});
