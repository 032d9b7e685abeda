import type { WhenNear } from './whenNear.types';

/** React Native doesn't tell when a view comes near, so on phones it counts as near at once. */
export const whenNear: WhenNear = (_view, tell) => {
  tell();
  return () => {};
};
