import type { ScrollsBehind } from './scrollsBehind.types';

export const canScroll = (element: Element) =>
  element.scrollHeight > element.clientHeight &&
  /auto|scroll/.test(getComputedStyle(element).overflowY);

function listBehind(float: HTMLElement, { clientX, clientY }: WheelEvent) {
  let element = document
    .elementsFromPoint(clientX, clientY)
    .find(other => !float.contains(other)) as Element | null | undefined;
  while (element && !canScroll(element)) element = element.parentElement;
  return element;
}

export const scrollsBehind: ScrollsBehind = view => {
  const float = view as HTMLElement | null;
  if (float) float.onwheel = event => listBehind(float, event)?.scrollBy(0, event.deltaY);
};
