import { fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/testing';
import { answerTo, OFFLINE } from '../../core/graphql/testing';
import * as uploads from '../../core/graphql/uploadImage';
import { ToastService } from '../../core/toast/toastService';
import { CREATE_PRODUCT_FROM_IMAGES_MUTATION } from '../../productCreation/catalog/productEditingCatalog';
import ScanProductLoadingContainer from './ScanProductLoadingContainer';

const scanned = { barcodeScanUpc: '012345678905', createPurchase: true };
const params = { ...scanned, images: ['front.jpg', 'back.jpg'] };

async function open() {
  const replace = jest.fn();
  const given = { navigation: { replace }, route: { params } };
  await renderWithStore(screenWith(ScanProductLoadingContainer, given));
  return replace;
}

test.each([
  ['uploaded', undefined],
  ['read because the connection was lost', 'https://larderix.example/photo.jpg'],
])('photos that couldn’t be %s are sent again', async (_, address) => {
  jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();
  jest.spyOn(uploads, 'uploadImage').mockResolvedValue(address);
  answerTo(CREATE_PRODUCT_FROM_IMAGES_MUTATION).mockRejectedValue(OFFLINE);
  const replace = await open();
  await fireEvent.press(await screen.findByText('Retry'));
  expect(replace).toHaveBeenCalledWith('ScanProductLoadingContainer', params);
});

test('a scanned barcode can still be typed in when the photos show no product', async () => {
  jest.spyOn(uploads, 'uploadImage').mockResolvedValue('https://larderix.example/photo.jpg');
  answerTo(CREATE_PRODUCT_FROM_IMAGES_MUTATION, { createProductFromImages: { success: false } });
  const replace = await open();
  await fireEvent.press(await screen.findByText('Type the details instead'));
  expect(replace).toHaveBeenCalledWith('CreateProductContainer', { ...scanned, hideTabNav: true });
});
