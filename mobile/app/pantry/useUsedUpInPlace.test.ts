import { act, renderHook } from '@testing-library/react-native';
import { NEVER_SAVED } from '../core/data/change';
import { settledChange } from '../core/data/inside/changes/unsentChanges';
import { configureStore } from '../core/session/configureStore';
import { appStore } from '../core/store/appStore';
import type { PurchaseRecord } from '../products/purchaseRecord';
import { knownPurchase } from './testing';
import { useUsedUpInPlace } from './useUsedUpInPlace';

const food = (id: string, status: PurchaseRecord['status'] = 'IN_STOCK') => ({
  node: { id, status },
});

beforeEach(() => configureStore([]));

test('food that the user has used up stays in the list, and food that another member took disappears', async () => {
  const { result, rerender } = await renderHook(useUsedUpInPlace, {
    initialProps: [food('milk'), food('bread'), food('eggs')],
  });
  const shown = () => result.current.rows.map(({ node }) => node.id);
  await rerender([food('milk'), food('bread', 'CONSUMED'), food('eggs')]);
  await rerender([food('jam'), food('milk'), food('bagels')]);
  expect(shown()).toEqual(['jam', 'milk', 'bread', 'bagels']);
  await act(() => result.current.clearUsedUp());
  expect(shown()).toEqual(['jam', 'milk', 'bagels']);
});

test('food that was bought and used up without a connection stands there once when it is saved', async () => {
  const { result, rerender } = await renderHook(useUsedUpInPlace, {
    initialProps: [food('new milk', 'CONSUMED'), food('new barcode', 'CONSUMED'), food('eggs')],
  });
  await act(() =>
    appStore.dispatch(settledChange('purchase', { 'new milk': '7', 'new barcode': NEVER_SAVED })),
  );
  await rerender([food('7', 'CONSUMED'), food('eggs')]);
  expect(result.current.rows.map(({ node }) => node.id)).toEqual(['7', 'eggs']);
});

test('food that was used up just before the list opened isn’t kept in it', async () => {
  knownPurchase('milk', { status: 'CONSUMED' });
  const { result, rerender } = await renderHook(useUsedUpInPlace, {
    // The list is told a moment later.
    initialProps: [food('milk'), food('eggs')],
  });
  await rerender([food('eggs')]);
  expect(result.current.rows.map(({ node }) => node.id)).toEqual(['eggs']);
});
