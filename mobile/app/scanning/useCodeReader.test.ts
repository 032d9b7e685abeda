import { useIsFocused } from '@react-navigation/native';
import { renderHook } from '@testing-library/react-native';
import { useCodeReader } from './useCodeReader';

jest.mock('@react-navigation/native', () => ({ useIsFocused: jest.fn() }));

test('a package whose product was just described is not read again at once', async () => {
  const clock = jest.spyOn(Date, 'now').mockReturnValue(60_000);
  const onCode = jest.fn();
  jest.mocked(useIsFocused).mockReturnValue(true);
  const scanner = await renderHook(() => useCodeReader(onCode));
  scanner.result.current.read('200000000028');

  jest.mocked(useIsFocused).mockReturnValue(false);
  await scanner.rerender({});
  clock.mockReturnValue(120_000);
  jest.mocked(useIsFocused).mockReturnValue(true);
  await scanner.rerender({});
  scanner.result.current.read('200000000028');
  expect(onCode).toHaveBeenCalledTimes(1);

  clock.mockReturnValue(126_000);
  scanner.result.current.read('200000000028');
  expect(onCode).toHaveBeenCalledTimes(2);
});
