import type { WhenNear } from './whenNear.types';

/** Phones draw a screen's lower parts quickly enough to do so at once. */
export const whenNear: WhenNear = (_view, tell) => {
  tell();
  return () => {};
};
