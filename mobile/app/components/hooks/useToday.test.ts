import { act, renderHook } from '@testing-library/react-native';
import { useToday } from './useToday';

test('a plan that stays open overnight shows the new day', async () => {
  jest.useFakeTimers({ now: new Date('2026-12-24T23:59:30') });
  const { result } = await renderHook(useToday);
  expect(result.current).toBe('2026-12-24');
  await act(() => jest.advanceTimersByTime(60_000));
  expect(result.current).toBe('2026-12-25');
});
