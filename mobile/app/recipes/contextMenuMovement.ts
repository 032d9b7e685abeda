import { Animated } from 'react-native';

type Offset = { x: number; y: number };

const NONE: Offset = { x: 0, y: 0 };
const FAR_AWAY = 100;

/** Runs on the native side, so that a busy script doesn't make it stutter. */
const glide = (value: Animated.Value, toValue: number, duration: number) =>
  Animated.timing(value, { duration, toValue, useNativeDriver: true });

const spring = (value: Animated.ValueXY, toValue: Offset, speed: number) =>
  Animated.spring(value, { bounciness: 10, speed, toValue, useNativeDriver: true });

/** How a button of the menu moves: out of the finger, and towards it when it comes near. */
export class ButtonMovement {
  readonly spread: Animated.ValueXY;
  readonly lean = new Animated.ValueXY(NONE);
  readonly distance = new Animated.Value(FAR_AWAY);

  constructor(fromFinger: Offset) {
    this.spread = new Animated.ValueXY(fromFinger);
  }

  springOut() {
    spring(this.spread, NONE, 9).start();
  }

  follow(finger: Offset, distance: number) {
    this.lean.setValue(finger);
    this.distance.setValue(distance);
  }

  /** For a finger that has just left another button. */
  approach(finger: Offset, distance: number) {
    Animated.parallel([spring(this.lean, finger, 50), glide(this.distance, distance, 30)]).start();
  }

  rest() {
    Animated.parallel([spring(this.lean, NONE, 9), glide(this.distance, FAR_AWAY, 100)]).start();
  }
}

/** The menu as a whole: a white veil grows out of the finger, and shrinks when all leave. */
export class MenuMovement {
  readonly veil = new Animated.Value(0);
  readonly leaving = new Animated.Value(0);

  open() {
    glide(this.veil, 1, 200).start();
  }

  close(whenDone: () => void) {
    Animated.parallel([glide(this.veil, 0, 100), glide(this.leaving, 1, 100)]).start(whenDone);
  }
}
