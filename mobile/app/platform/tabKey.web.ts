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

export const isPassingThrough: IsPassingThrough = () => wasTabLast;
