const scrollsSideways = (element: Element) =>
  element.scrollWidth > element.clientWidth &&
  /auto|scroll/.test(getComputedStyle(element).overflowX);

/** Returns the row around an element that a mouse may move sideways. */
export function rowAround(pointed: EventTarget | null) {
  let element = pointed instanceof Element && !pointed.closest('input, textarea') ? pointed : null;
  while (element && !scrollsSideways(element)) element = element.parentElement;
  return element as HTMLElement | null;
}
