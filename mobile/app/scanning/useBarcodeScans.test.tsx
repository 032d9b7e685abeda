import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { renderWithStore } from '../components/testing';
import { answerTo } from '../core/graphql/testing';
import { settled } from '../core/store/testing';
import {
  BARCODE_SCANS_QUERY,
  CLEAR_BARCODE_SCAN_HISTORY_MUTATION,
} from './catalog/barcodesCatalog';
import { useBarcodeScans } from './useBarcodeScans';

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
  await act(settled);
  expect(screen.getByText('New milk')).toBeTruthy();
});
