/**
 * Lays out what has been rendered. Otherwise whoever measures something next would wait for all of
 * it.
 */
export function layOut() {
  document.body.getBoundingClientRect();
}
