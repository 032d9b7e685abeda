import type { ScrollsBehind } from './scrollsBehind.types';

export const canScroll = (element: Element) =>
  element.scrollHeight > element.clientHeight &&
  /auto|scroll/.test(getComputedStyle(element).overflowY);

/** Returns the element itself or the closest one around it that scrolls. */
export function listAround(element: Element | null | undefined) {
  let list = element;
  while (list && !canScroll(list)) list = list.parentElement;
  return list;
}

const listBehind = (float: HTMLElement, { clientX, clientY }: WheelEvent) =>
  listAround(document.elementsFromPoint(clientX, clientY).find(other => !float.contains(other)));

export const scrollsBehind: ScrollsBehind = view => {
  const float = view as HTMLElement | null;
  if (float) float.onwheel = event => listBehind(float, event)?.scrollBy(0, event.deltaY);
};
