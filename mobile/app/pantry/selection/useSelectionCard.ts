import { useEffect, useMemo } from 'react';
import { useDispatch } from 'react-redux';
import {
  closeProductOptionsCardSingleton,
  openProductOptionsCardSingleton,
} from '../../core/actions/productActions';
import type { ProductOptionsCardOptions } from './productOptionsCards';

/**
 * Opens and closes the card with the actions for what is selected. It lies above all screens, so it
 * also closes when this list is left.
 */
export function useSelectionCard() {
  const dispatch = useDispatch();
  const card = useMemo(
    () => ({
      open(options: ProductOptionsCardOptions) {
        dispatch(openProductOptionsCardSingleton({ options }));
      },
      close() {
        dispatch(closeProductOptionsCardSingleton());
      },
    }),
    [dispatch],
  );
  useEffect(() => card.close, [card]);
  return card;
}
