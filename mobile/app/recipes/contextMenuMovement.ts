import { Animated } from 'react-native';

type Offset = { x: number; y: number };

const NONE: Offset = { x: 0, y: 0 };
const FAR_AWAY = 100;

/** Uses the native driver, so that the animation stays smooth while JavaScript is busy. */
const glide = (value: Animated.Value, toValue: number, duration: number) =>
  Animated.timing(value, { duration, toValue, useNativeDriver: true });

const spring = (value: Animated.ValueXY, toValue: Offset, speed: number) =>
  Animated.spring(value, { bounciness: 10, speed, toValue, useNativeDriver: true });

/**
 * The animations of one button: it springs out from the finger, and leans towards it when it comes
 * near.
 */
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

  /** Moves to a finger that was close to another button just before. */
  approach(finger: Offset, distance: number) {
    Animated.parallel([spring(this.lean, finger, 50), glide(this.distance, distance, 30)]).start();
  }

  rest() {
    Animated.parallel([spring(this.lean, NONE, 9), glide(this.distance, FAR_AWAY, 100)]).start();
  }
}

/**
 * The animations of the whole menu: a white circle that grows from the finger, and the buttons
 * disappearing at the end.
 */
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
