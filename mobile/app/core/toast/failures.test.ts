import { CombinedGraphQLErrors } from '@apollo/client';
import { Refusal, showFailure } from './failures';
import { ToastService } from './toastService';

const answered = (code: string, message: string) =>
  new CombinedGraphQLErrors({ data: null }, [{ message, extensions: { code } }]);

test.each([
  ['a refusal', new Refusal('Too late'), 'Too late'],
  ['what is gone', answered('NOT_FOUND', 'Household not found'), 'Household not found'],
  ['a full disk', answered('UNAVAILABLE', 'Try again later'), 'Try again later'],
  ['a fault of the back end', answered('INTERNAL_SERVER_ERROR', 'Unexpected error.'), undefined],
  ['a lost connection', new TypeError('Network request failed'), undefined],
])('%s is told in words that help the user', (_, failure, words) => {
  const toast = jest.spyOn(ToastService, 'showToastInModal').mockReset();
  const networkToast = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReset();
  showFailure(failure);
  expect(toast.mock.calls).toEqual(words ? [[words]] : []);
  expect(networkToast).toHaveBeenCalledTimes(words ? 0 : 1);
});

test('there is no message about the connection after the one that the session has ended', () => {
  const networkToast = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReset();
  showFailure(answered('UNAUTHENTICATED', 'Signature has expired'));
  expect(networkToast).not.toHaveBeenCalled();
});
