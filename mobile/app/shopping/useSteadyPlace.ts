import { useEffect, useRef, useState } from 'react';
import type { HostInstance } from 'react-native';
import { getShopListYOffset, scrollShopListTo } from '../components/lists/ListScrollRegistry';

const HOLD_MS = 1000;
/** Smaller than any row. */
const LEAST_SHIFT = 20;

/**
 * Keeps a part of the shopping list where it is on screen, although a press in it changes what
 * stands above. Otherwise the next press would hit something else.
 */
export function useSteadyPlace() {
  /** An element without height, directly above the part. */
  const edge = useRef<HostInstance>(null);
  /**
   * Free space below the edge, if the list can't be scrolled so far up. New items take its place.
   */
  const [room, setRoom] = useState(0);
  const frame = useRef(0);
  useEffect(() => () => cancelAnimationFrame(frame.current), []);

  const edgeInList = () =>
    Math.round((edge.current?.getBoundingClientRect().top ?? 0) + getShopListYOffset());

  const hold = () => {
    // An "Undo" can be pressed on another screen.
    if (!edge.current) return;
    cancelAnimationFrame(frame.current);
    const end = Date.now() + HOLD_MS;
    let [place, last, above] = [edgeInList(), 0, room];
    const watch = () => {
      const now = edgeInList();
      // The list moves its rows in several steps.
      if (now === last && Math.abs(now - place) >= LEAST_SHIFT) {
        const offset = getShopListYOffset() - above + now - place;
        above = Math.max(0, -offset);
        place = now;
        setRoom(above);
        scrollShopListTo(Math.max(0, offset));
      }
      last = now;
      if (Date.now() < end) frame.current = requestAnimationFrame(watch);
    };
    frame.current = requestAnimationFrame(watch);
  };
  return { edge, room, hold };
}
