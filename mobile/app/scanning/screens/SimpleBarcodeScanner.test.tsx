import { act } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/testing';
import { answerTo, OFFLINE } from '../../core/data/testing';
import * as navigationState from '../../core/navigation/navigationState';
import { pass } from '../../core/store/testing';
import * as alerts from '../../platform/controls/alert';
import { SCAN_BARCODE_GET_PRODUCT_MUTATION } from '../catalog/barcodesCatalog';
import { ScannerCamera } from '../components/ScannerCamera';
import SimpleBarcodeScanner from './SimpleBarcodeScanner';

jest.mock('../components/ScannerCamera', () => ({ ScannerCamera: jest.fn(() => null) }));

const CODE = '012345678905';

const isScreenOpen = jest.spyOn(navigationState, 'isScreenOpen').mockReturnValue(true);
const lookUp = answerTo(SCAN_BARCODE_GET_PRODUCT_MUTATION);
const onNoProduct = jest.fn();
beforeEach(() => jest.clearAllMocks());

const openScanner = () =>
  renderWithStore(screenWith(SimpleBarcodeScanner, { route: { params: { onNoProduct } } }));
const report = () =>
  act(async () => {
    const { onBarCodeRead } = jest.mocked(ScannerCamera).mock.lastCall?.[0] ?? {};
    for (const code of [CODE, CODE, '1234', CODE]) onBarCodeRead?.(code);
  });

test.each([
  ['without a connection', () => lookUp.mockRejectedValueOnce(OFFLINE)],
  [
    'while nobody can tell whether it is known',
    () => lookUp.mockResolvedValueOnce({ scanBarcodeGetProduct: { lookUpFailed: true } }),
  ],
])(
  '%s, a barcode that the camera reports many times is looked up once, and again later',
  async (_, fail) => {
    jest.useFakeTimers();
    fail();
    await openScanner();

    await report();
    await report();
    expect(lookUp).toHaveBeenCalledTimes(1);
    expect(onNoProduct).not.toHaveBeenCalled();
    await pass(5000);

    await report();
    await report();
    expect(lookUp).toHaveBeenCalledTimes(2);
    expect(onNoProduct.mock.calls).toEqual([[CODE]]);
  },
);

test('while nobody can tell whether a product is known, the user can create it', async () => {
  const ask = jest.spyOn(alerts, 'alert').mockResolvedValue('Create');
  lookUp.mockResolvedValueOnce({ scanBarcodeGetProduct: { lookUpFailed: true } });
  const onCreate = jest.fn();
  await renderWithStore(screenWith(SimpleBarcodeScanner, { route: { params: { onCreate } } }));
  await report();
  expect(ask).toHaveBeenCalledTimes(1);
  expect(onCreate.mock.calls).toEqual([[CODE]]);
});

test('who has left the scanner is no longer asked about the product', async () => {
  await openScanner();
  isScreenOpen.mockReturnValueOnce(false);
  await report();
  expect(lookUp).toHaveBeenCalledTimes(1);
  expect(onNoProduct).not.toHaveBeenCalled();
});
