import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { renderWithStore } from '../../components/testing';
import { answerTo, OFFLINE } from '../../core/data/testing';
import * as navigationState from '../../core/navigation/navigationState';
import { ToastService } from '../../core/toast/toastService';
import * as platformAlert from '../../platform/controls/alert';
import * as backButton from '../../platform/keysAndFocus/backButton';
import { PRODUCT_QUERY } from '../../products/catalog/productsCatalog';
import { UNITS_QUERY } from '../../shoppingList/catalog/shoppingListCatalog';
import {
  CREATE_PRODUCT_MUTATION,
  DELETE_PRODUCT_MUTATION,
  EDIT_PRODUCT_DETAILS_MUTATION,
} from '../catalog/productEditingCatalog';
import CreateProductContainer from './CreateProductContainer';

type Props = ComponentProps<typeof CreateProductContainer>;

jest.spyOn(navigationState, 'isScreenOpen').mockReturnValue(true);
const showNetworkErrorToast = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();

const oil = {
  id: '8',
  productName: 'Olive Oil',
  brand: 'Grove',
  quantityInGramsOrMl: 1000,
  defaultUnit: { name: 'liter', unitType: 'VOLUME' as const },
};

const success = { success: true };
const createProduct = answerTo(CREATE_PRODUCT_MUTATION, {
  createProduct: { ...success, product: { id: '8' } },
});
const editProductDetails = answerTo(EDIT_PRODUCT_DETAILS_MUTATION, { editProductDetails: success });
const deleteProduct = answerTo(DELETE_PRODUCT_MUTATION, { deleteProduct: success });
const readProduct = answerTo(PRODUCT_QUERY, { product: oil });
answerTo(UNITS_QUERY);

beforeEach(() => jest.clearAllMocks());

async function renderScreen(params?: Props['route']['params']) {
  const props = {
    route: { params },
    navigation: { replace: jest.fn(), goBack: jest.fn() },
  };
  await renderWithStore(<CreateProductContainer {...(props as unknown as Props)} />);
  return props.navigation;
}

const press = (label: string) => fireEvent.press(screen.getByLabelText(label));
const type = (label: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(label), text);

test.each([
  ['x'.repeat(50), 1],
  ['x'.repeat(51), 0],
])('the name %j is sent %i times', async (name, sent) => {
  await renderScreen();
  await type('PRODUCT NAME', name);
  await press('Next');
  expect(createProduct).toHaveBeenCalledTimes(sent);
  expect(screen.queryAllByText('PRODUCT NAME IS TOO LONG. 51/50 CHARACTERS')).toHaveLength(
    1 - sent,
  );
});

test('a double tap creates one product', async () => {
  await renderScreen();
  await type('PRODUCT NAME', 'Olive Oil');
  const tap = screen.getByLabelText('Next').props.onClick;
  // The second tap comes before the form renders again.
  await act(async () => {
    tap();
    tap();
  });
  expect(createProduct).toHaveBeenCalledTimes(1);
});

test('a product isn’t created twice if it couldn’t be read after the first time', async () => {
  const navigation = await renderScreen({ createPurchase: true });
  readProduct.mockRejectedValueOnce(OFFLINE);
  await type('PRODUCT NAME', 'Olive Oil');
  await press('Next');
  expect(showNetworkErrorToast).toHaveBeenCalled();
  expect(navigation.replace).not.toHaveBeenCalled();

  await press('Next');
  expect(createProduct).toHaveBeenCalledTimes(1);
  expect(navigation.replace).toHaveBeenCalledWith(
    'CreateProductUploadImagesContainer',
    expect.objectContaining({
      node: { product: expect.objectContaining({ id: '8', productName: 'Olive Oil' }) },
      createFlow: true,
    }),
  );
});

test('the rounded size on the screen is only sent if the user has changed it', async () => {
  await renderScreen({ product: oil });
  await type('PRODUCT NAME', 'Olive Oil Extra');
  await press('Next');
  const renamed = { productId: '8', productName: 'Olive Oil Extra', brand: 'Grove' };
  expect(editProductDetails).toHaveBeenLastCalledWith(renamed);

  await type('WEIGHT', '2 5,5');
  await press('Next');
  const resized = { ...renamed, weight: 25.5, unit: 'fluid ounce' };
  expect(editProductDetails).toHaveBeenLastCalledWith(resized);
});

test.each([
  ['as it was entered', { weight: 12.5, defaultUnit: { name: 'ounce' } }, '12.5', 'ounce'],
  ['in US units if it comes from elsewhere', {}, '34.0', 'fluid ounce'],
])('the size is shown %s', async (_, size, weight, unit) => {
  await renderScreen({ product: { ...oil, ...size } });
  expect(screen.getByDisplayValue(weight)).toBeOnTheScreen();
  expect(screen.getByText(unit)).toBeOnTheScreen();
});

test.each([
  ['of a creation deletes the half-created product', true, 1],
  ['of an edit keeps it', false, 0],
])('going back out %s', async (_, createFlow, deleted) => {
  const navigation = await renderScreen({ product: oil, createFlow });
  await press('Back');
  await waitFor(() => expect(navigation.goBack).toHaveBeenCalled());
  expect(deleteProduct).toHaveBeenCalledTimes(deleted);
});

test('a product that the household has known already isn’t deleted by going back', async () => {
  createProduct.mockResolvedValueOnce({
    createProduct: { ...success, isNew: false, product: { id: '8' } },
  });
  const navigation = await renderScreen({ barcodeScanUpc: '850000000155' });
  await type('PRODUCT NAME', 'Olive Oil');
  await press('Next');
  expect(navigation.replace).toHaveBeenCalledWith(
    'CreateProductUploadImagesContainer',
    expect.objectContaining({ createFlow: false }),
  );
  await press('Back');
  expect(deleteProduct).not.toHaveBeenCalled();
});

test('going back needs a confirmation if the changes couldn’t be saved', async () => {
  const ask = jest.spyOn(platformAlert, 'alert').mockResolvedValueOnce('Stay');
  const navigation = await renderScreen({ product: oil });
  editProductDetails.mockRejectedValue(OFFLINE);
  await type('BRAND NAME', 'Hill');
  await press('Back');
  await waitFor(() => expect(ask).toHaveBeenCalledTimes(1));
  expect(navigation.goBack).not.toHaveBeenCalled();

  ask.mockResolvedValueOnce('Leave');
  await press('Back');
  await waitFor(() => expect(navigation.goBack).toHaveBeenCalledTimes(1));
});

test('who has emptied the name can still go back', async () => {
  const ask = jest.spyOn(platformAlert, 'alert').mockResolvedValueOnce('Leave');
  const navigation = await renderScreen({ product: oil });
  await type('PRODUCT NAME', '');
  await press('Back');
  await waitFor(() => expect(navigation.goBack).toHaveBeenCalledTimes(1));
  expect(ask).toHaveBeenCalledTimes(1);
  expect(editProductDetails).not.toHaveBeenCalled();
});

test('the device’s back button asks before it discards changes', async () => {
  const ask = jest.spyOn(platformAlert, 'alert').mockResolvedValue('Stay');
  const listen = jest.spyOn(backButton, 'onBackButton');
  await renderScreen({ product: oil });
  const pressBack = () => act(async () => listen.mock.lastCall?.[0]());
  await pressBack();
  expect(ask).not.toHaveBeenCalled();

  await type('BRAND NAME', 'Hill');
  await pressBack();
  expect(ask).toHaveBeenCalledTimes(1);
});
