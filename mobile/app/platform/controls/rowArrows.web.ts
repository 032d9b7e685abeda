import { afterPaint } from '../screen/afterPaint';
import { rowAround } from './rowsThatScroll.web';

// The wheel of a mouse scrolls the page, also over a row that scrolls sideways. So the row
// under the mouse gets arrows at its ends. Keyboards and screen readers don't need them: the
// row follows the focus.

const SIZE_PX = 36;
/** An arrow moves the row by this part of its width, so that one still sees where one was. */
const STEP = 0.8;
/** Rows end with some free space, which needs no arrow. */
const NEARLY_PX = 12;

/** Higher ones are cards, or parts of them that are easy to press beside an arrow. */
const SMALL_BUTTON_PX = 48;

const SIDES = { left: -1, right: 1 } as const;
type Side = keyof typeof SIDES;

const CHEVRONS = { left: 'M15 6l-6 6 6 6', right: 'M9 6l6 6-6 6' };

function createArrow(side: Side) {
  const arrow = document.createElement('div');
  arrow.ariaHidden = 'true';
  arrow.className = 'rowArrow';
  arrow.innerHTML = `<svg viewBox="0 0 24 24"><path d="${CHEVRONS[side]}"/></svg>`;
  arrow.addEventListener('click', event => {
    event.stopPropagation();
    row?.scrollBy({ left: SIDES[side] * STEP * row.clientWidth, behavior: 'smooth' });
  });
  return arrow;
}

let row: HTMLElement | undefined;
const arrows = { left: createArrow('left'), right: createArrow('right') };

const hasOwnArrows = ({ parentElement }: HTMLElement) =>
  !!parentElement?.querySelector(':scope > [aria-label^="Scroll "]');

/** How far the arrows are from the row's upper edge. */
let arrowTop = 0;

/**
 * Returns the place next to the row's middle where an arrow covers none of the small buttons that
 * cards have, such as "+". It doesn't change while the row scrolls.
 */
function findArrowTop(row: HTMLElement) {
  const middle = (row.offsetHeight - SIZE_PX) / 2;
  const rowTop = row.getBoundingClientRect().top;
  const covering = Array.from(row.querySelectorAll('[role=button]'), button => {
    const { top, bottom, height } = button.getBoundingClientRect();
    return { from: top - rowTop - SIZE_PX, to: bottom - rowTop, height };
  }).filter(({ height }) => height > 0 && height <= SMALL_BUTTON_PX);
  const places = [middle, ...covering.flatMap(({ from, to }) => [from, to])];
  const distance = (place: number) => Math.abs(place - middle);
  const isFree = (place: number) =>
    distance(place) <= middle && covering.every(({ from, to }) => place <= from || place >= to);
  return places.filter(isFree).sort((a, b) => distance(a) - distance(b))[0] ?? middle;
}

function placeArrows() {
  if (!row) return;
  const { scrollLeft, scrollWidth, clientWidth, offsetTop, offsetLeft } = row;
  const hidden = { left: scrollLeft, right: scrollWidth - clientWidth - scrollLeft };
  const ends = { left: offsetLeft + 8, right: offsetLeft + clientWidth - SIZE_PX - 8 };
  for (const side of ['left', 'right'] as const) {
    const { style } = arrows[side];
    style.display = hidden[side] > NEARLY_PX ? '' : 'none';
    style.left = `${ends[side]}px`;
    style.top = `${offsetTop + arrowTop}px`;
  }
}

/** The cards of a row may arrive after the mouse. */
const contentSize = new ResizeObserver(() => {
  if (!row) return;
  arrowTop = findArrowTop(row);
  placeArrows();
});

function showArrowsOf(next: HTMLElement | undefined) {
  if (next === row) return;
  row?.removeEventListener('scroll', placeArrows);
  contentSize.disconnect();
  row = next;
  for (const arrow of Object.values(arrows)) {
    if (row) row.parentElement?.append(arrow);
    else arrow.remove();
  }
  row?.addEventListener('scroll', placeArrows, { passive: true });
  if (row?.firstElementChild) contentSize.observe(row.firstElementChild);
}

let pointed: EventTarget | null = null;
let isLooking = false;

function lookForRow() {
  isLooking = false;
  const found = rowAround(pointed);
  showArrowsOf(found && !hasOwnArrows(found) ? found : undefined);
}

window.addEventListener('pointerover', ({ pointerType, target, buttons }) => {
  if (pointerType !== 'mouse' || buttons) return;
  if (Object.values(arrows).some(arrow => arrow.contains(target as Node))) return;
  pointed = target;
  if (isLooking) return;
  isLooking = true;
  // Much moves under the mouse while a screen opens. The browser would lay it out again
  // whenever a size is asked.
  afterPaint().then(lookForRow);
});
