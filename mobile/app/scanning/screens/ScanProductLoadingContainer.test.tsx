/*
 * Checks the ways out of the loading screen when no product could be created from the photos. A
 * failure on the way leads to sending the same photos again, while an answer without a product
 * still allows typing the details.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/testing';
import { answerTo, OFFLINE } from '../../core/data/testing';
import * as uploads from '../../core/data/uploadImage';
import { Refusal } from '../../core/toast/failures';
import { CREATE_PRODUCT_FROM_IMAGES_MUTATION } from '../../productCreation/catalog/productEditingCatalog';
import ScanProductLoadingContainer from './ScanProductLoadingContainer';

const scanned = { barcodeScanUpc: '012345678905', createPurchase: true };
const params = { ...scanned, images: ['front.jpg', 'back.jpg'] };

/**
 * Returns the mocked `replace`, by which the tests see where the screen leads.
 */
async function open() {
  const replace = jest.fn();
  const given = { navigation: { replace }, route: { params } };
  await renderWithStore(screenWith(ScanProductLoadingContainer, given));
  return replace;
}

const UPLOADED = 'https://larderix.example/photo.jpg';
const NO_ROOM = 'There is no room for more pictures now. Please try again later.';
const PROBLEM = 'There was a problem uploading the photos. Please, try again.';

// Each row gives the end of the test's name, the behaviour of the upload and the text expected.
// The mutation is rejected in all rows but is only reached in the second, where the upload
// succeeds.
test.each([
  ['uploaded', () => Promise.reject(OFFLINE), PROBLEM],
  ['read because the connection was lost', async () => UPLOADED, PROBLEM],
  ['stored', () => Promise.reject(new Refusal(NO_ROOM)), NO_ROOM],
])('photos that couldn’t be %s are sent again', async (_, upload, text) => {
  jest.spyOn(uploads, 'sendImage').mockImplementation(upload);
  answerTo(CREATE_PRODUCT_FROM_IMAGES_MUTATION).mockRejectedValue(OFFLINE);
  const replace = await open();
  await fireEvent.press(await screen.findByText('Retry'));
  expect(screen.getByText(text)).toBeTruthy();
  // The parameters still include the images, so nothing has to be photographed again.
  expect(replace).toHaveBeenCalledWith('ScanProductLoadingContainer', params);
});

test('a scanned barcode can still be typed in when the photos show no product', async () => {
  jest.spyOn(uploads, 'sendImage').mockResolvedValue(UPLOADED);
  // This is an answer and not a failure, so the screen reports that no product was found.
  answerTo(CREATE_PRODUCT_FROM_IMAGES_MUTATION, { createProductFromImages: { success: false } });
  const replace = await open();
  await fireEvent.press(await screen.findByText('Type the details instead'));
  // The barcode is passed on, but the images are not.
  expect(replace).toHaveBeenCalledWith('CreateProductContainer', { ...scanned, hideTabNav: true });
});
