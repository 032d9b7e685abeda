import { FlashList, type FlashListProps, type FlashListRef } from '@shopify/flash-list';
import { useEffect, useRef, useState } from 'react';
import { useLatestCallback } from '../hooks/useLatestCallback';
import { type KeptPlace, useKeptPlace } from './useKeptPlace';

const ROWS_AHEAD = 90;
const AT_REST_AFTER_MS = 200;
const NO_ANCHOR = { disabled: true };

/** How far a list draws beyond what is visible. Before it moves, only its first rows are needed. */
const DRAWN_AHEAD_PX = { atFirst: 60, inMotion: 250 };

/**
 * A list that opens renders as many rows at once as a phone shows. By default, it would render and
 * measure them two by two.
 */
export const FIRST_ROWS = { initialDrawBatchSize: 8 };

type Props<Item> = Omit<FlashListProps<Item>, 'data' | 'onEndReached' | 'onScroll'> & {
  data: readonly Item[];
  /** Asks for the next page, if there is one. */
  readMore?: () => unknown;
  /** For a list that is closed and opened again. */
  place?: KeptPlace;
};

/**
 * A list that is read page by page. Adding rows during a scroll makes it stutter, so the next pages
 * are read while the list stands still. A row renders again only when its item or `renderItem`
 * changes: pass a `renderItem` that stays the same function.
 */
export function LongList<Item>({ data, readMore, place, ...props }: Props<Item>) {
  const list = useRef<FlashListRef<Item>>(null);
  const beginning = useKeptPlace(list, data.length, place);
  const rest = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [hasMoved, setMoved] = useState(false);

  const readAhead = useLatestCallback(() => {
    if (data.length === 0) return;
    const lastVisible = list.current?.computeVisibleIndices().endIndex ?? 0;
    if (data.length - lastVisible < ROWS_AHEAD) readMore?.();
  });
  const waitForRest = useLatestCallback(() => {
    clearTimeout(rest.current);
    rest.current = setTimeout(readAhead, AT_REST_AFTER_MS);
  });

  // The page that arrived may not have filled the screen, so check again after each one.
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  useEffect(() => {
    waitForRest();
    return () => clearTimeout(rest.current);
  }, [data]);

  return (
    <FlashList
      drawDistance={hasMoved ? DRAWN_AHEAD_PX.inMotion : DRAWN_AHEAD_PX.atFirst}
      // Otherwise a new first row would be added above the visible part, where nobody sees it.
      maintainVisibleContentPosition={NO_ANCHOR}
      onEndReachedThreshold={0.5}
      overrideProps={FIRST_ROWS}
      showsVerticalScrollIndicator={false}
      {...beginning}
      {...props}
      data={data}
      // A fast scroll reaches the end before the list has stood still.
      onEndReached={() => readMore?.()}
      onScroll={() => {
        setMoved(true);
        waitForRest();
      }}
      ref={list}
    />
  );
}
