import { act, fireEvent, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { renderWithStore, SheetHost } from '../../components/testing';
import { answerTo, OFFLINE } from '../../core/data/testing';
import { LOCATION_MUTATION, LOCATION_QUERY } from '../../core/location/locationCatalog';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { useEnterZip } from './useEnterZip';

function Asking() {
  const { openEnterZIPCode } = useEnterZip();
  return <Text onPress={openEnterZIPCode}>Change</Text>;
}

test('a ZIP code that could not be saved needn’t be typed again', async () => {
  answerTo(LOCATION_QUERY, { location: { zipCode: '10001' } });
  answerTo(LOCATION_MUTATION).mockRejectedValue(OFFLINE);
  const told = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();
  await renderWithStore(
    <>
      <Asking />
      <SheetHost />
    </>,
  );
  await fireEvent.press(screen.getByText('Change'));
  await fireEvent.changeText(screen.getByLabelText('ZIP code'), '97214');
  await fireEvent.press(screen.getByText('Save'));
  await act(settled);
  expect(told).toHaveBeenCalledTimes(1);
  await fireEvent.press(screen.getByText('Change'));
  expect(screen.getByLabelText('ZIP code').props.value).toBe('97214');
});
