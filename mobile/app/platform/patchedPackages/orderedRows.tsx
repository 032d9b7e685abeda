import {
  ViewHolderCollection as Rows,
  type ViewHolderCollectionProps,
} from '@shopify/flash-list/dist/recyclerview/ViewHolderCollection';
import { useEffect } from 'react';

/** A list that stands still renders a few more rows around the visible ones. */
const AT_REST_AFTER_MS = 400;
const STANDS_STILL_MS = 100;

const placeOf = (row: HTMLElement, edge: 'top' | 'left') => Number.parseFloat(row.style[edge]) || 0;

function orderRows(container: Element) {
  const rows = [...container.children] as HTMLElement[];
  rows.sort(
    (a, b) => placeOf(a, 'top') - placeOf(b, 'top') || placeOf(a, 'left') - placeOf(b, 'left'),
  );
  // Chromium scrolls to a focused element that moves. So the others are moved around its row.
  const focusedRow = rows.find(row => row.contains(document.activeElement));
  let next = container.firstElementChild;
  for (const row of rows) {
    if (row === focusedRow) {
      while (next && next !== row) {
        const later = next;
        next = next.nextElementSibling;
        container.moveBefore(later, row.nextElementSibling);
      }
    }
    if (row === next) next = next.nextElementSibling;
    // Other methods, such as `insertBefore`, reset the focus and the scroll position inside the
    // row.
    else container.moveBefore(row, next);
  }
}

const waiting = new WeakMap<Element, ReturnType<typeof setTimeout>>();

/** Measuring costs a scrolling list too much, so that also waits until it seems to rest. */
function orderAtRest(container: Element) {
  const wait = (then: () => void, ms: number) => {
    clearTimeout(waiting.get(container));
    waiting.set(container, setTimeout(then, ms));
  };
  const measure = () => {
    const { top, left } = container.getBoundingClientRect();
    wait(() => {
      const now = container.getBoundingClientRect();
      // A button that moves while it is pressed isn't clicked.
      const isAtRest = now.top === top && now.left === left && !container.matches(':active');
      if (isAtRest) orderRows(container);
      else if (container.isConnected) orderAtRest(container);
    }, STANDS_STILL_MS);
  };
  wait(measure, AT_REST_AFTER_MS);
}

/**
 * Replaces the rows of FlashList in browsers. FlashList uses the elements of rows that have left the
 * screen for other rows, and a row that moves keeps its element. Screen readers and the Tab key
 * follow the order of the elements, so it has to become that of the screen again. This can go when
 * FlashList orders them.
 */
export function ViewHolderCollection<Item>(props: ViewHolderCollectionProps<Item>) {
  const { refHolder } = props;
  // Each rendering may show other rows.
  useEffect(() => {
    const [row] = refHolder.values();
    const container = (row?.current as unknown as HTMLElement | null)?.parentElement;
    if (container && 'moveBefore' in container) orderAtRest(container);
  });
  return <Rows {...props} />;
}
