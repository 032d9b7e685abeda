/*
 * Renders the two photo steps with a fake navigation and prepared server answers, then presses
 * their buttons as a user would. The tests check which pictures are uploaded, what the edit
 * mutation receives and which navigation calls follow. They cover leaving during a save, failed
 * uploads and the screens that are closed at the end.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import type { ComponentProps, ComponentType } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import * as pickers from '../../components/pickers/openPickers';
import { renderWithStore } from '../../components/testing';
import { answerTo } from '../../core/data/testing';
import { NavigationService } from '../../core/navigation/navigationService';
import * as navigationState from '../../core/navigation/navigationState';
import { ToastService } from '../../core/toast/toastService';
import { knowRosa, rosa } from '../../core/user/testing';
import { USER_QUERY } from '../../core/user/userCatalog';
import { PRODUCT_QUERY } from '../../products/catalog/productsCatalog';
import * as editedProduct from '../catalog/editedProduct';
import { EDIT_PRODUCT_MUTATION } from '../catalog/productEditingCatalog';
import CreateProductUploadImagesContainer from './CreateProductUploadImagesContainer';
import CreateProductUploadNutritionImageContainer from './CreateProductUploadNutritionImageContainer';

/**
 * The screen counts as open unless a test overrides a single answer.
 */
const isScreenOpen = jest.spyOn(navigationState, 'isScreenOpen').mockReturnValue(true);
const showNetworkErrorToast = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();
/**
 * The picker does nothing by itself. choosePicture later calls the onSelect that the step has
 * handed to it.
 */
const openUploadImage = jest.spyOn(pickers, 'openUploadImage').mockImplementation();
const upload = jest.spyOn(editedProduct, 'uploadProductPicture');
const editProduct = answerTo(EDIT_PRODUCT_MUTATION, { editProduct: { success: true } });

// This clears the recorded calls but keeps the mocked answers, so those set up at the top hold for
// all tests. An answer for upload also outlasts its test, which is why the tests that upload set
// their own.
beforeEach(() => jest.clearAllMocks());

/**
 * The position follows from the id, so photo 2 comes before photo 3 however they are listed.
 * Without a userId the photo belongs to nobody.
 */
const photo = (id: string, userId?: string, perspective?: string) => ({
  id,
  sourceUrl: `https://pictures/${id}`,
  position: Number(id),
  perspective,
  user: userId ? { id: userId } : null,
});

/**
 * Rosa's photos are listed in the wrong order, next to one of another user and one without a user,
 * so both sorting and filtering show in the result.
 */
const jam = {
  id: '8',
  productName: 'Jam',
  largeImageFile: 'https://pictures/2',
  productImages: [photo('3', rosa.id), photo('2', rosa.id), photo('1', 'other'), photo('4')],
};

answerTo(PRODUCT_QUERY, { product: jam });
answerTo(USER_QUERY, { me: rosa });

/**
 * The step lies on top of the screen named by below, which matters to the nutrition label step
 * when it counts the screens to close.
 */
async function renderStep<Props extends object>(Step: ComponentType<Props>, below = 'Pantry') {
  const route = { key: 'step', params: { node: { product: { id: '8' } } } };
  const routes = [{ key: 'root' }, { key: 'below', name: below }, route];
  const props = {
    route,
    navigation: { replace: jest.fn(), pop: jest.fn(), getState: () => ({ routes }) },
  };
  knowRosa();
  await renderWithStore(
    <GestureHandlerRootView>
      <Step {...(props as unknown as Props)} />
    </GestureHandlerRootView>,
  );
  return props.navigation;
}

/**
 * The selection runs inside act so that the state changes it causes are rendered before the test
 * continues.
 */
async function choosePicture(tile: RegExp, url: string) {
  await fireEvent.press(await screen.findByText(tile));
  await act(async () => openUploadImage.mock.lastCall?.[0]?.onSelect?.({ url }));
}

const goOn = () => fireEvent.press(screen.getByLabelText('Next'));

test('only the user’s own photos are saved, in their order and with the new one', async () => {
  upload.mockResolvedValue('https://pictures/new');
  const navigation = await renderStep(CreateProductUploadImagesContainer);
  await choosePicture(/Add a photo/, 'file://new.jpg');
  await goOn();
  // Rosa's photos 2 and 3 take the positions 0 and 1, so the new one is uploaded at position 2.
  expect(upload.mock.calls).toEqual([['8', 2, 'file://new.jpg']]);
  const imageUrls = ['https://pictures/2', 'https://pictures/3', 'https://pictures/new'];
  // The shown photos are those from before the change, hence without the new one.
  const shownImageUrls = imageUrls.slice(0, 2);
  expect(editProduct).toHaveBeenCalledWith({ productId: '8', imageUrls, shownImageUrls });
  expect(navigation.replace).toHaveBeenCalled();
});

test('who leaves during the upload isn’t led to the next step', async () => {
  upload.mockResolvedValue('https://pictures/new');
  const navigation = await renderStep(CreateProductUploadImagesContainer);
  await choosePicture(/Add a photo/, 'file://new.jpg');
  // The step asks once after saving, and this answer makes it look as if the user had left by
  // then.
  isScreenOpen.mockReturnValueOnce(false);
  await goOn();
  // Leaving doesn't undo the save: the photos are still stored, and only the navigation is
  // skipped.
  expect(editProduct).toHaveBeenCalledTimes(1);
  expect(navigation.replace).not.toHaveBeenCalled();
});

test('who leaves while the nutrition label is saved isn’t led back to the photos', async () => {
  // Choosing the label uploads it at once. That first attempt fails, which keeps the step open
  // with a pending change for Back to save.
  upload.mockResolvedValueOnce(undefined).mockResolvedValue('https://pictures/new');
  const navigation = await renderStep(CreateProductUploadNutritionImageContainer);
  await choosePicture(/NUTRITION LABEL/, 'file://new.jpg');
  isScreenOpen.mockReturnValueOnce(false);
  await fireEvent.press(screen.getByLabelText('Back'));
  expect(editProduct).toHaveBeenCalledTimes(1);
  expect(navigation.replace).not.toHaveBeenCalled();
});

test.each([
  ['photo', CreateProductUploadImagesContainer, /Add a photo/],
  ['nutrition label', CreateProductUploadNutritionImageContainer, /NUTRITION LABEL/],
] as const)('a %s that does not arrive stays, and can be sent again', async (_, Step, tile) => {
  upload.mockResolvedValueOnce(undefined).mockResolvedValue('https://pictures/n');
  await renderStep(Step as ComponentType<ComponentProps<typeof Step>>);
  await choosePicture(tile, 'file://new.jpg');
  // The label step has already tried to upload when the picture was chosen, while the photo step
  // waits for Next. Either way, exactly one attempt has failed after this line.
  if (!upload.mock.calls.length) await goOn();
  expect(showNetworkErrorToast).toHaveBeenCalledTimes(1);
  expect(editProduct).not.toHaveBeenCalled();

  await goOn();
  expect(upload).toHaveBeenCalledTimes(2);
  // The steps send the address in different variables, one in a list and one as a single value, so
  // the test searches the whole call as text.
  expect(JSON.stringify(editProduct.mock.lastCall)).toContain('https://pictures/n');
});

// The scanner stays open below the product, so only the step is closed. A former product screen is
// closed together with the step, which makes two.
test.each([
  ['BarcodeScanner', 1],
  ['ProductContainer', 2],
])('the product opens above %s, and only once', async (below, closedScreens) => {
  const pushStack = jest.spyOn(NavigationService, 'pushStack').mockReturnValue();
  const navigation = await renderStep(CreateProductUploadNutritionImageContainer, below);
  await goOn();
  expect(navigation.pop.mock.calls).toEqual([[closedScreens]]);
  expect(pushStack).toHaveBeenCalledTimes(1);
});
