import { type RefObject, useLayoutEffect } from 'react';
import UIManager from 'react-native-web/dist/exports/UIManager';

type Handler = (event: object) => void;

const handlers = new WeakMap<Element, Handler>();

const observer = new ResizeObserver(entries => {
  for (const { target } of entries) {
    if (target.isConnected) tellLayout(target);
    else follow(target);
  }
});

function tellLayout(element: Element) {
  UIManager.measure(element, (x, y, width, height, left, top) =>
    handlers.get(element)?.({
      nativeEvent: { layout: { x, y, width, height, left, top }, target: element },
      timeStamp: Date.now(),
    }),
  );
}

function follow(element: Element, onLayout?: Handler) {
  if (onLayout && !handlers.has(element)) observer.observe(element);
  if (onLayout) handlers.set(element, onLayout);
  else if (handlers.delete(element)) observer.unobserve(element);
}

/**
 * Replaces how elements tell their layout. React Native Web asks the browser twice about each
 * element, also about those whose layout nobody wants to know. This can go when it leaves them out.
 */
export default function useElementLayout(ref: RefObject<Element | null>, onLayout?: Handler): void {
  useLayoutEffect(() => {
    if (ref.current) follow(ref.current, onLayout);
  }, [ref, onLayout]);
}
