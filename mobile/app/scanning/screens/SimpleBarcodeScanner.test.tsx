import { act } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/common/testing';
import { answerTo, OFFLINE } from '../../core/graphql/testing';
import { SCAN_BARCODE_GET_PRODUCT_MUTATION } from '../catalog/barcodesCatalog';
import { ScannerCamera } from '../components/ScannerCamera';
import SimpleBarcodeScanner from './SimpleBarcodeScanner';

jest.mock('../components/ScannerCamera', () => ({ ScannerCamera: jest.fn(() => null) }));

const CODE = '012345678905';

test('a barcode that the camera reports many times is looked up once', async () => {
  const lookUp = answerTo(SCAN_BARCODE_GET_PRODUCT_MUTATION);
  lookUp.mockRejectedValueOnce(OFFLINE);
  const onNoProduct = jest.fn();
  await renderWithStore(screenWith(SimpleBarcodeScanner, { route: { params: { onNoProduct } } }));
  const report = () =>
    act(async () => {
      const { onBarCodeRead } = jest.mocked(ScannerCamera).mock.lastCall?.[0] ?? {};
      for (const code of [CODE, CODE, '1234', CODE]) onBarCodeRead?.(code);
    });

  await report();
  expect(lookUp).toHaveBeenCalledTimes(1);
  expect(onNoProduct).not.toHaveBeenCalled();

  await report();
  await report();
  expect(lookUp).toHaveBeenCalledTimes(2);
  expect(onNoProduct.mock.calls).toEqual([[CODE]]);
});
