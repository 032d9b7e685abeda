import { fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/common/testing';
import { answerTo } from '../../core/graphql/testing';
import * as uploads from '../../core/utils/uploadImage';
import { CREATE_PRODUCT_FROM_IMAGES_MUTATION } from '../../productCreation/catalog/productEditingCatalog';
import ScanProductLoadingContainer from './ScanProductLoadingContainer';

test('a scanned barcode can still be typed in when the photos show no product', async () => {
  jest.spyOn(uploads, 'uploadImage').mockResolvedValue('https://larderix.example/photo.jpg');
  answerTo(CREATE_PRODUCT_FROM_IMAGES_MUTATION, { createProductFromImages: { success: false } });
  const scanned = { barcodeScanUpc: '012345678905', createPurchase: true };
  const replace = jest.fn();
  await renderWithStore(
    screenWith(ScanProductLoadingContainer, {
      navigation: { replace },
      route: { params: { ...scanned, images: ['front.jpg', 'back.jpg'] } },
    }),
  );
  await fireEvent.press(await screen.findByText('Type the details instead'));
  expect(replace).toHaveBeenCalledWith('CreateProductContainer', { ...scanned, hideTabNav: true });
});
