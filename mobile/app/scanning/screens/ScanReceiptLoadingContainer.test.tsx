import { fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/testing';
import { answerTo, OFFLINE } from '../../core/graphql/testing';
import { ToastService } from '../../core/toast/toastService';
import * as uploads from '../../core/utils/uploadImage';
import { SAVE_BLINK_RECEIPT_MUTATION } from '../catalog/receiptsCatalog';
import ScanReceiptLoadingContainer from './ScanReceiptLoadingContainer';

test('photos of a receipt that couldn’t be sent can be sent again', async () => {
  jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();
  jest.spyOn(uploads, 'sendImage').mockResolvedValue('https://larderix.example/photo.jpg');
  answerTo(SAVE_BLINK_RECEIPT_MUTATION).mockRejectedValue(OFFLINE);
  const params = { images: ['top.jpg', 'bottom.jpg'], endsTrip: true };
  const replace = jest.fn();
  await renderWithStore(
    screenWith(ScanReceiptLoadingContainer, { navigation: { replace }, route: { params } }),
  );
  await fireEvent.press(await screen.findByText('Retry'));
  expect(replace).toHaveBeenCalledWith('ScanReceiptLoadingContainer', params);
});
