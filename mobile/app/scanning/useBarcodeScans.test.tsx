import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { renderWithStore } from '../components/testing';
import { answerTo, OFFLINE } from '../core/data/testing';
import { unsentChanges } from '../core/data/unsent';
import { settled } from '../core/store/testing';
import { ToastService } from '../core/toast/toastService';
import { PURCHASE_BY_BARCODE_UPC_QUERY } from '../pantry/catalog/purchasesCatalog';
import { alert } from '../platform/controls/alert';
import {
  BARCODE_SCANS_QUERY,
  CLEAR_BARCODE_SCAN_HISTORY_MUTATION,
  SCAN_BARCODE_MUTATION,
  UPDATE_SCANNED_BARCODE_MUTATION,
} from './catalog/barcodesCatalog';
import { SCAN_TO_PANTRY } from './scans';
import { useBarcodeScans } from './useBarcodeScans';

jest.mock('../platform/controls/alert', () => ({ alert: jest.fn() }));

const historyOf = (productName: string) => ({
  barcodeScans: { edges: [{ node: { id: '1', matchedProduct: { id: '42', productName } } }] },
});
const history = answerTo(BARCODE_SCANS_QUERY, historyOf('Old milk'));
answerTo(CLEAR_BARCODE_SCAN_HISTORY_MUTATION, { clearBarcodeScanHistory: { success: true } });

function Scans() {
  const { items, clear, refresh } = useBarcodeScans('PANTRY');
  return (
    <>
      {items.map(({ scannedUpc, product }) => (
        <Text key={scannedUpc}>{product?.productName}</Text>
      ))}
      <Text onPress={clear}>Clear</Text>
      <Text onPress={refresh}>Created a product</Text>
    </>
  );
}

test('a product that is created after the history was cleared appears', async () => {
  await renderWithStore(
    <NavigationContainer>
      <Scans />
    </NavigationContainer>,
  );
  await screen.findByText('Old milk');
  await fireEvent.press(screen.getByText('Clear'));
  expect(screen.queryByText('Old milk')).toBeNull();

  history.mockResolvedValue(historyOf('New milk'));
  await fireEvent.press(screen.getByText('Created a product'));
  await screen.findByText('New milk');
});

let scans: ReturnType<typeof useBarcodeScans> | undefined;
function Scanner() {
  scans = useBarcodeScans('PANTRY');
  return null;
}

test('several known products are asked about one after the other, and typed codes all count', async () => {
  answerTo(PURCHASE_BY_BARCODE_UPC_QUERY, {
    purchaseByBarcodeUpc: {
      id: '1',
      status: 'IN_STOCK',
      product: { id: '2', productName: 'Milk' },
    },
  });
  answerTo(UPDATE_SCANNED_BARCODE_MUTATION, { updateScannedBarcode: { message: null } });
  const answers: ((choice: string) => void)[] = [];
  jest.mocked(alert).mockImplementation(() => new Promise(answer => answers.push(answer)));
  await renderWithStore(
    <NavigationContainer>
      <Scanner />
    </NavigationContainer>,
  );
  const asked = async (does: () => void) => {
    await act(async () => does());
    await act(settled);
    return answers.length;
  };
  const inView = () => {
    scans?.read('850000000155');
    scans?.read('850000000070');
  };
  expect(await asked(inView)).toBe(1);
  expect(await asked(() => answers[0]('Cancel'))).toBe(2);
  const answeredAt = Date.now() + 60_000;
  const clock = jest.spyOn(Date, 'now').mockReturnValue(answeredAt);
  expect(await asked(inView)).toBe(2);
  expect(await asked(() => answers[1]('Cancel'))).toBe(2);
  clock.mockReturnValue(answeredAt + 1000);
  expect(await asked(inView)).toBe(2);
  clock.mockRestore();

  const typedTwice = () => {
    scans?.readTyped('850000000155');
    scans?.readTyped('850000000155');
  };
  expect(await asked(typedTwice)).toBe(3);
  // Otherwise somebody who sees no sign of the code types it once more.
  expect(scans?.checking).toEqual(['850000000155']);
  expect(await asked(() => answers[2]('Cancel'))).toBe(4);
  expect(scans?.checking).toEqual([]);
});

test('what is typed without a connection is kept at once, not only after the answer to the code before', async () => {
  jest.spyOn(ToastService, 'showSavedLaterToast').mockReturnValue();
  answerTo(PURCHASE_BY_BARCODE_UPC_QUERY).mockRejectedValue(OFFLINE);
  answerTo(SCAN_BARCODE_MUTATION).mockRejectedValue(OFFLINE);
  await renderWithStore(
    <NavigationContainer>
      <Scanner />
    </NavigationContainer>,
  );
  await act(async () => {
    for (const code of ['200000000011', '200000000028']) scans?.readTyped(code);
  });
  await act(settled);
  expect(scans?.checking).toEqual(['200000000028', '200000000011']);
  expect(unsentChanges(SCAN_TO_PANTRY)).toHaveLength(2);
});
