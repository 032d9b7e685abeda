import { fireEvent, screen } from '@testing-library/react-native';
import { isReachable, renderWithStore, screenWith } from '../../components/testing';
import { InvoiceSummary } from './InvoiceSummary';

test('the import setting is a button of its own, although the whole summary can be pressed', async () => {
  const onPress = jest.fn();
  const onChangeImportSettings = jest.fn();
  const storeConnection = { id: '7', larderixOwned: false, downloadPreference: 'FOOD' };
  const invoice = { itemCount: 2, total: 5, storeConnection };
  await renderWithStore(screenWith(InvoiceSummary, { invoice, onPress, onChangeImportSettings }));
  const setting = screen.getByRole('button', { name: 'Import Setting: Only Food' });
  expect(isReachable(setting)).toBe(true);
  await fireEvent.press(setting);
  expect(onChangeImportSettings).toHaveBeenCalledTimes(1);
  expect(onPress).not.toHaveBeenCalled();
  await fireEvent.press(screen.getByText('2 items'));
  expect(onPress).toHaveBeenCalledTimes(1);
});
