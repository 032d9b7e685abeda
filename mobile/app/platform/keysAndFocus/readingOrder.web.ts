/** A list that stands still renders a few more rows around the visible ones. */
const AT_REST_AFTER_MS = 500;

const placeOf = (row: HTMLElement, edge: 'top' | 'left') => Number.parseFloat(row.style[edge]) || 0;

function orderRows(container: Element) {
  const rows = [...container.children] as HTMLElement[];
  // Only the rows of a long list have their place in their `style`.
  if (!rows.every(({ style }) => style.position === 'absolute')) return;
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

/**
 * Long lists use the elements of rows that have left the screen for other rows. Screen readers and
 * the Tab key follow the order of the elements, so it has to become that of the screen again.
 */
function orderAtRest(list: Element) {
  const { scrollLeft, scrollTop } = list;
  setTimeout(() => {
    // The list is scrolling again. The next `scrollend` event leads back here.
    if (list.scrollLeft !== scrollLeft || list.scrollTop !== scrollTop) return;
    // A button that moves while it is pressed isn't clicked.
    if (list.matches(':active')) orderAtRest(list);
    else for (const container of list.querySelectorAll(':scope > div > div')) orderRows(container);
  }, AT_REST_AFTER_MS);
}

if ('moveBefore' in Element.prototype) {
  document.addEventListener(
    'scrollend',
    ({ target }) => {
      if (target instanceof Element) orderAtRest(target);
    },
    { capture: true },
  );
}

export {};
