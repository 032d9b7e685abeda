import type { SignedInMark } from './signedInMark.types';

const MARK = 'session';

/** Undefined if the user's settings forbid sites to store data. */
const storage = (() => {
  try {
    return window.localStorage;
  } catch {
    return undefined;
  }
})();

export const signedInMark: SignedInMark = {
  set: () => storage?.setItem(MARK, 'open'),
  remove: () => {
    storage?.removeItem(MARK);
    // Earlier versions stored a copy of the household's last page.
    storage?.removeItem('lastPage');
  },
  isMissing: () => !storage?.getItem(MARK),
};
