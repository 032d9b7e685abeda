/**
 * Tells at once, without waiting for the storage, that nobody is signed in. Only browsers can do
 * that.
 */
export type SignedInMark = {
  set(): void;
  remove(): void;
  isMissing(): boolean;
};
