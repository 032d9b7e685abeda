/*
 * Checks what happens to photos of a receipt while they are being sent: refused, kept for later,
 * or still on their way. The upload is always mocked, and fake timers move the clock where waiting
 * matters.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/testing';
import { answerTo, OFFLINE } from '../../core/data/testing';
import * as uploads from '../../core/data/uploadImage';
import { saveToken } from '../../core/storage/sessionToken';
import { RECEIPT_SCANNER_TOOLTIP } from '../../core/store/slices/tooltip';
import { pass } from '../../core/store/testing';
import { Refusal } from '../../core/toast/failures';
import { ToastService } from '../../core/toast/toastService';
import { INVOICE_TO_REVIEW_QUERY } from '../../invoices/catalog/invoicesCatalog';
import { SAVE_BLINK_RECEIPT_MUTATION } from '../catalog/receiptsCatalog';
import ScanReceiptLoadingContainer from './ScanReceiptLoadingContainer';

test('photos of a receipt that were refused can be sent again', async () => {
  jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
  // A refusal differs from a lost connection: the user has to decide whether to send the photos
  // again or take others.
  jest.spyOn(uploads, 'sendImage').mockRejectedValue(new Refusal('Not today'));
  const params = { images: ['top.jpg', 'bottom.jpg'], endsTrip: true };
  const replace = jest.fn();
  await renderWithStore(
    screenWith(ScanReceiptLoadingContainer, { navigation: { replace }, route: { params } }),
  );
  await screen.findByText('Take other photos');
  await fireEvent.press(screen.getByText('Retry'));
  // `endsTrip` must survive the retry, or the shopping trip would not be completed later.
  expect(replace).toHaveBeenCalledWith('ScanReceiptLoadingContainer', params);
});

test('photos of a receipt are sent when the connection is back, although the user has left', async () => {
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  jest.spyOn(ToastService, 'showSavedLaterToast').mockReturnValue();
  const told = jest.spyOn(ToastService, 'showToast').mockReturnValue();
  const upload = jest.spyOn(uploads, 'sendImage').mockRejectedValue(OFFLINE);
  const save = answerTo(SAVE_BLINK_RECEIPT_MUTATION, {
    saveBlinkReceiptMutation: { success: true },
  });
  const route = { params: { images: ['top.jpg', 'bottom.jpg'] } };
  await renderWithStore(screenWith(ScanReceiptLoadingContainer, { navigation: {}, route }));
  await pass(0);
  expect(screen.getByText(/They are kept/)).toBeTruthy();
  // From here on no screen is mounted, so whatever sends the photos must work without one.
  await screen.unmount();
  // For two minutes each upload fails, so the receipt must not be saved without its pictures.
  await pass(120_000);
  expect(save).not.toHaveBeenCalled();
  // The connection is back, and a further minute has to be enough for another attempt.
  upload.mockImplementation(async ({ imagePath }) => `https://larderix.example/${imagePath}`);
  await pass(60_000);
  // The comparison covers the whole list of calls, so the receipt must be saved exactly once, with
  // its pictures in the order they were taken.
  expect(save.mock.calls).toMatchObject([
    [{ imageUrls: ['https://larderix.example/top.jpg', 'https://larderix.example/bottom.jpg'] }],
  ]);
  expect(told).toHaveBeenCalledWith(expect.stringMatching(/to review it/));
});

test('while photos are being sent, an earlier receipt isn’t taken for theirs', async () => {
  jest.useFakeTimers();
  await saveToken('token');
  // This promise never settles, which keeps the photos on their way for the whole test.
  jest.spyOn(uploads, 'sendImage').mockReturnValue(new Promise(() => {}));
  answerTo(INVOICE_TO_REVIEW_QUERY, { invoiceToReview: { id: '3' } });
  const earlier = JSON.stringify({ success: true, invoice_id: 3 });
  // The fake socket reports the earlier receipt from a timer, so that its creator has time to set
  // `onmessage` first.
  jest.spyOn(global, 'WebSocket').mockImplementation(() => {
    const socket = { readyState: 1, close() {}, onmessage(_: { data: string }) {} };
    setTimeout(() => socket.onmessage({ data: earlier }));
    return socket as never;
  });
  const replace = jest.fn();
  const route = { params: { images: ['top.jpg'] } };
  await renderWithStore(
    screenWith(ScanReceiptLoadingContainer, { navigation: { replace }, route }),
  );
  // The screen asks for a receipt every 5000 ms, so after 5100 ms a question would have been
  // answered too, had it been asked.
  await act(() => jest.advanceTimersByTimeAsync(5100));
  expect(replace).not.toHaveBeenCalled();
});

test('who has photographed a receipt gets no hint to the receipt scanner any more', async () => {
  jest.spyOn(uploads, 'sendImage').mockReturnValue(new Promise(() => {}));
  const route = { params: { images: ['top.jpg'] } };
  const store = await renderWithStore(
    screenWith(ScanReceiptLoadingContainer, { navigation: {}, route }),
  );
  // Merely opening the screen has to be enough, since the upload never finishes here.
  expect(store.getState().tooltip.tooltipIdsShown).toEqual({ [RECEIPT_SCANNER_TOOLTIP]: true });
});
