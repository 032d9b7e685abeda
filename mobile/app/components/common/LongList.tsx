import { FlashList, type FlashListProps, type FlashListRef } from '@shopify/flash-list';
import { useEffect, useRef } from 'react';
import { useLatestCallback } from './useLatestCallback';

const ROWS_AHEAD = 90;
const AT_REST_AFTER_MS = 200;
const NO_ANCHOR = { disabled: true };

type Props<Item> = Omit<FlashListProps<Item>, 'data' | 'onEndReached' | 'onScroll'> & {
  data: readonly Item[];
  /** Asks for the next page, if there is one. */
  readMore?: () => unknown;
};

/**
 * A list that is read page by page. A page that arrives in the middle of a scroll makes it stumble, so
 * the next ones are read while the list rests. Rows are drawn again only when their item or
 * `renderItem` is another one: give it a function that stays the same.
 */
export function LongList<Item>({ data, readMore, ...props }: Props<Item>) {
  const list = useRef<FlashListRef<Item>>(null);
  const rest = useRef<ReturnType<typeof setTimeout>>(undefined);

  const readAhead = useLatestCallback(() => {
    if (data.length === 0) return;
    const lastVisible = list.current?.computeVisibleIndices().endIndex ?? 0;
    if (data.length - lastVisible < ROWS_AHEAD) readMore?.();
  });
  const waitForRest = useLatestCallback(() => {
    clearTimeout(rest.current);
    rest.current = setTimeout(readAhead, AT_REST_AFTER_MS);
  });

  // After one page there may be room for another, also when the page brought nothing new.
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  useEffect(() => {
    waitForRest();
    return () => clearTimeout(rest.current);
  }, [data]);

  return (
    <FlashList
      // A first row that comes back would otherwise stand above the visible ones.
      maintainVisibleContentPosition={NO_ANCHOR}
      onEndReachedThreshold={0.5}
      showsVerticalScrollIndicator={false}
      {...props}
      data={data}
      // Who scrolls faster than that gets there first.
      onEndReached={() => readMore?.()}
      onScroll={waitForRest}
      ref={list}
    />
  );
}
