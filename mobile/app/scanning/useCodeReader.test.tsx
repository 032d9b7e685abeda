import { NavigationContainer } from '@react-navigation/native';
import { act } from '@testing-library/react-native';
import { renderWithStore } from '../components/testing';
import { closeSheet, openSheet } from '../core/sheets';
import { useCodeReader } from './useCodeReader';

const onCode = jest.fn();
let scanner: ReturnType<typeof useCodeReader>;
function Scanner() {
  scanner = useCodeReader(onCode);
  return null;
}

test('a package before the camera is left alone while its details are open, and right after', async () => {
  const clock = jest.spyOn(Date, 'now').mockReturnValue(60_000);
  await renderWithStore(
    <NavigationContainer>
      <Scanner />
    </NavigationContainer>,
  );
  const timesReadAt = (time: number) => {
    clock.mockReturnValue(time);
    scanner.read('200000000028');
    return onCode.mock.calls.length;
  };
  expect(timesReadAt(60_000)).toBe(1);
  await act(() => openSheet(<Scanner />));
  expect(timesReadAt(120_000)).toBe(1);
  await act(closeSheet);
  expect(timesReadAt(121_000)).toBe(1);
  expect(timesReadAt(126_000)).toBe(2);
});
