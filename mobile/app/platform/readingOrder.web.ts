/** A list that stands still renders a few more rows around the visible ones. */
const AT_REST_AFTER_MS = 500;

/** The rows of a long list. Their `style` contains their place. */
const ROWS = ':scope > div > div > [style*="position: absolute"]';

const placeOf = (row: HTMLElement, edge: 'top' | 'left') => Number.parseFloat(row.style[edge]) || 0;

/**
 * Long lists use the elements of rows that have left the screen for other rows. Screen readers and
 * the Tab key follow the order of the elements, so it has to become that of the screen again.
 */
function orderRows(list: Element) {
  const rows = [...list.querySelectorAll<HTMLElement>(ROWS)];
  for (const [container, ofList] of Map.groupBy(rows, row => row.parentElement)) {
    // Moved in another way, a row would lose the focus and its sideways scrolling.
    if (!container || !('moveBefore' in container)) continue;
    ofList.sort(
      (a, b) => placeOf(a, 'top') - placeOf(b, 'top') || placeOf(a, 'left') - placeOf(b, 'left'),
    );
    let next = container.firstElementChild;
    for (const row of ofList) {
      if (row === next) next = next.nextElementSibling;
      else container.moveBefore(row, next);
    }
  }
}

document.addEventListener(
  'scrollend',
  ({ target }) => {
    if (target instanceof Element) setTimeout(orderRows, AT_REST_AFTER_MS, target);
  },
  { capture: true },
);

export {};
