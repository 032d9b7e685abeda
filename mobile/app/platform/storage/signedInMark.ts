import type { SignedInMark } from './signedInMark.types';

export const signedInMark: SignedInMark = {
  set: () => {},
  remove: () => {},
  isMissing: () => false,
};
