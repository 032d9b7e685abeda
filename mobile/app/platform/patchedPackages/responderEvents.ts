import { type RefObject, useEffect } from 'react';
import {
  addNode,
  attachListeners,
  removeNode,
} from 'react-native-web/dist/modules/useResponderEvents/ResponderSystem';

type Handlers = { [name: string]: unknown };

const QUESTIONS = [
  'onStartShouldSetResponder',
  'onStartShouldSetResponderCapture',
  'onMoveShouldSetResponder',
  'onMoveShouldSetResponderCapture',
  'onScrollShouldSetResponder',
  'onScrollShouldSetResponderCapture',
  'onSelectionChangeShouldSetResponder',
  'onSelectionChangeShouldSetResponderCapture',
];

const ids = new WeakMap<RefObject<Element | null>, number>();
let latestId = 0;

function listen(element: RefObject<Element | null>, handlers: Handlers) {
  const id = ids.get(element) ?? ++latestId;
  ids.set(element, id);
  attachListeners();
  addNode(id, element.current, handlers);
}

function ignore(element: RefObject<Element | null>) {
  const id = ids.get(element);
  if (id !== undefined) removeNode(id);
}

/**
 * Replaces how elements take part in gestures. React Native Web registers each element whenever it
 * is rendered, also if it answers no gesture. This can go when it leaves these out.
 */
export default function useResponderEvents(
  element: RefObject<Element | null>,
  handlers: Handlers,
): void {
  const wanted = QUESTIONS.some(question => handlers[question]) ? handlers : null;
  useEffect(() => {
    if (!wanted) {
      ignore(element);
      return;
    }
    listen(element, wanted);
    return () => {
      const hasGone = !element.current;
      // A gesture goes on while its element is rendered again.
      if (hasGone) ignore(element);
    };
  }, [element, wanted]);
}
