import type { FlashListRef } from '@shopify/flash-list';
import { type RefObject, useLayoutEffect, useState } from 'react';

/** The first visible row of a list, and how far it was scrolled beyond that row's top. */
type Place = { index: number; offset: number };

/** Where a list was left. Whoever opens the list again holds it meanwhile. */
export type KeptPlace = { current?: Place };

/** Returns a function that keeps a place for each list, by whatever tells them apart. */
export function keepPlaces() {
  const places = new Map<string, KeptPlace>();
  return (name: string) => {
    const place = places.get(name) ?? {};
    places.set(name, place);
    return place;
  };
}

function placeOf<Item>(list: FlashListRef<Item>): Place | undefined {
  const scrolled = list.getAbsoluteLastScrollOffset();
  const index = list.computeVisibleIndices().startIndex;
  const row = scrolled > 0 ? list.getLayout(index) : undefined;
  return row && { index, offset: scrolled - list.getFirstItemOffset() - row.y };
}

/**
 * Returns properties for a list that is closed and opened again: it then begins where
 * the user has left it.
 */
export function useKeptPlace<Item>(
  list: RefObject<FlashListRef<Item> | null>,
  rowCount: number,
  kept?: KeptPlace,
) {
  const [beginning] = useState(() => {
    const place = kept?.current;
    if (!place || place.index >= rowCount) return;
    return {
      initialScrollIndex: place.index,
      initialScrollIndexParams: { viewOffset: place.offset },
    };
  });
  useLayoutEffect(() => {
    const opened = list.current;
    if (!kept || !opened) return;
    return () => {
      kept.current = placeOf(opened);
    };
  }, [kept, list]);
  return beginning;
}
