import { call, takeEvery } from 'typed-redux-saga';
import { settled, startFlow } from '../../../store/testing';
import { ToastService } from '../../../toast/toastService';
import { graphql } from '../../graphql';
import { answerTo, OFFLINE } from '../../testing';
import { send } from './send';

const RATE_MUTATION = graphql(`
  mutation rate($productId: ID) { ratingMutation(productId: $productId) { success message } }
`);
const DELETE_INVOICE_MUTATION = graphql(`
  mutation deleteInvoiceForTest($id: ID) { deleteInvoice(id: $id) { message } }
`);

const rate = answerTo(RATE_MUTATION);
const deleteInvoice = answerTo(DELETE_INVOICE_MUTATION);
const reason = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
const noConnection = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();
beforeEach(() => jest.clearAllMocks());

test('a refusal shows a message and returns nothing', async () => {
  rate.mockResolvedValue({ ratingMutation: { success: false, message: 'Rate it after cooking' } });
  expect(await send(RATE_MUTATION, { productId: '7' })).toBeUndefined();
  deleteInvoice.mockResolvedValue({ deleteInvoice: { message: 'Gone already' } });
  const isDone = ({ message }: { message: string | null }) => message === 'Deleted';
  expect(await send(DELETE_INVOICE_MUTATION, { id: '7' }, isDone)).toBeUndefined();
  expect(reason.mock.calls).toEqual([['Rate it after cooking'], ['Gone already']]);
});

test('a saga only continues with an answer, and its root survives a failure', async () => {
  const answers: unknown[] = [];
  const store = startFlow(function* rateAll() {
    yield* takeEvery('RATE', function* rateTask() {
      answers.push(yield* call(send, RATE_MUTATION, { productId: '7' }));
    });
  });
  rate.mockRejectedValueOnce(OFFLINE).mockResolvedValue({ ratingMutation: { success: true } });
  store.dispatch({ type: 'RATE' });
  await settled();
  store.dispatch({ type: 'RATE' });
  await settled();
  expect(noConnection).toHaveBeenCalledTimes(1);
  expect(answers).toEqual([undefined, expect.objectContaining({ success: true })]);
});
