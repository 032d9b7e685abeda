import { act, renderHook } from '@testing-library/react-native';
import type { PurchaseRecord } from '../products/purchaseRecord';
import { useUsedUpInPlace } from './useUsedUpInPlace';

const food = (id: string, status: PurchaseRecord['status'] = 'IN_STOCK') => ({
  node: { id, status },
});

test('food that the user has used up stays in the list, and food that another member took disappears', async () => {
  const { result, rerender } = await renderHook(useUsedUpInPlace, {
    initialProps: [food('milk'), food('bread'), food('eggs')],
  });
  const shown = () => result.current.rows.map(({ node }) => node.id);
  await rerender([food('milk'), food('bread', 'CONSUMED'), food('eggs')]);
  await rerender([food('milk'), food('bagels')]);
  expect(shown()).toEqual(['milk', 'bread', 'bagels']);
  await act(() => result.current.clearUsedUp());
  expect(shown()).toEqual(['milk', 'bagels']);
});
