import type { ScrollsBehind } from './scrollsBehind.types';

/** How far a list goes on after the finger has left it, in milliseconds at the finger's speed. */
const GLIDES_MS = 300;

const canScroll = (element: Element) =>
  element.scrollHeight > element.clientHeight &&
  /auto|scroll/.test(getComputedStyle(element).overflowY);

function listBehind(float: HTMLElement, { clientX, clientY }: WheelEvent | Touch) {
  let element = document
    .elementsFromPoint(clientX, clientY)
    .find(other => !float.contains(other)) as Element | null | undefined;
  while (element && !canScroll(element)) element = element.parentElement;
  return element;
}

/** What the finger that began on a float moves. */
let drag: { list?: Element | null; y: number; at: number; speed: number } | undefined;

// The toolkit calls a `ref` at every drawing, so each handler takes the place of its forerunner.
export const scrollsBehind: ScrollsBehind = view => {
  if (!view) return;
  const float = view as unknown as HTMLElement;
  float.onwheel = event => listBehind(float, event)?.scrollBy(0, event.deltaY);
  float.ontouchstart = ({ touches: [finger], timeStamp }) => {
    drag = { list: listBehind(float, finger), y: finger.clientY, at: timeStamp, speed: 0 };
  };
  float.ontouchmove = event => {
    if (!drag) return;
    // The browser would take the finger for itself.
    if (event.cancelable) event.preventDefault();
    const { clientY: y } = event.touches[0];
    const distance = drag.y - y;
    drag.list?.scrollBy(0, distance);
    const at = event.timeStamp;
    drag = { list: drag.list, y, at, speed: distance / Math.max(at - drag.at, 1) };
  };
  float.ontouchend = () => {
    drag?.list?.scrollBy({ top: drag.speed * GLIDES_MS, behavior: 'smooth' });
    drag = undefined;
  };
};
