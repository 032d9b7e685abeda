import type { IsPassingThrough } from './tabKey.types';

let wasTabLast = false;

document.addEventListener(
  'keydown',
  ({ key }) => {
    wasTabLast = key === 'Tab';
  },
  { capture: true },
);
document.addEventListener(
  'pointerdown',
  () => {
    wasTabLast = false;
  },
  { capture: true },
);

// Browsers only scroll to what is out of sight, and leave a button that is cut off as it is.
document.addEventListener('focusin', ({ target }) => {
  if (!wasTabLast || !(target instanceof HTMLElement)) return;
  target.scrollIntoView({ block: 'nearest', inline: 'nearest' });
});

export const isPassingThrough: IsPassingThrough = () => wasTabLast;
