import { useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';

const PERIOD_MS = 6000;
const RESUMED_PERIOD_MS = 3000;

/** Shows `count` pictures one after the other; `progress` grows from 0 to 1 until the next one. */
class Slideshow {
  readonly progress = new Animated.Value(0);
  count = 0;
  private timer?: ReturnType<typeof setInterval>;

  constructor(private readonly setIndex: (change: (shown: number) => number) => void) {}

  start = ({ isResumed = false } = {}) => {
    if (this.count < 2 || this.timer !== undefined) return;
    const duration = isResumed ? RESUMED_PERIOD_MS : PERIOD_MS;
    if (!isResumed) this.progress.setValue(0);
    this.timer = setInterval(() => this.move(1), duration);
    Animated.timing(this.progress, {
      toValue: 1,
      duration,
      easing: Easing.linear,
      useNativeDriver: true,
    }).start();
  };

  stop = () => {
    clearInterval(this.timer);
    this.timer = undefined;
    this.progress.stopAnimation();
  };

  /** Shows the next picture (1) or the previous one (-1). After the last comes the first again. */
  move = (step: 1 | -1) => {
    const { count } = this;
    if (!count) return;
    this.setIndex(shown => (shown + step + count) % count);
    this.stop();
    this.start();
  };
}

export function useSlideshow(count: number) {
  const [index, setIndex] = useState(0);
  const [slideshow] = useState(() => new Slideshow(setIndex));
  useEffect(() => {
    slideshow.count = count;
    // The slideshow starts again with every render, whatever had stopped it.
    slideshow.start();
  });
  useEffect(() => slideshow.stop, [slideshow]);
  const { progress, start, stop, move } = slideshow;
  // The current picture may have been deleted.
  return { index: index < count ? index : 0, progress, start, stop, move };
}
