import ScriptedAnimation, {
  type MovingNode,
  type MovingValue,
} from 'react-native-web/dist/vendor/react-native/Animated/animations/TimingAnimation';
import AnimatedProps, { movedByBrowser } from './animatedProps';

const FRAME_MS = 1000 / 60;
const MOST_FRAMES = 60;

const viewsOf = (node: MovingNode): AnimatedProps[] =>
  node instanceof AnimatedProps ? [node] : node.__getChildren().flatMap(viewsOf);

/**
 * Replaces how movements of a fixed duration run. React Native Web computes each frame when it is
 * due, so that sheets and messages stutter while something else is rendered. Here the browser gets
 * all frames at once and moves the elements beside the main thread, as phones do. This can go when
 * React Native Web does the same.
 */
export default class TimingAnimation extends ScriptedAnimation {
  private value?: MovingValue;
  private readonly moving = new Map<HTMLElement, Animation>();
  private end?: ReturnType<typeof setTimeout>;
  private isScripted = false;

  override start(...args: Parameters<ScriptedAnimation['start']>) {
    this.value = args[4];
    super.start(...args);
  }

  /** Runs when a frame is due. At the first one, what moves is in the page. */
  override onUpdate() {
    const leftMs = this._startTime + this._duration - Date.now();
    if (this.isScripted || leftMs < 2 * FRAME_MS || !this.leaveToBrowser(leftMs)) super.onUpdate();
  }

  override stop() {
    if (this.moving.size > 0) this.continueByScript();
    super.stop();
  }

  private leaveToBrowser(leftMs: number) {
    if (!this.value || this.value.hasListeners()) return false;
    const views = [...new Set(viewsOf(this.value))];
    const elements = views.flatMap(({ element }) => element ?? []);
    const frames = this.framesOf(views, this.value, leftMs);
    if (!frames || elements.length === 0 || elements.length < views.length) return false;
    // Where two values move one element, only the script can put them together.
    const others = elements.flatMap(element => movedByBrowser.get(element) ?? []);
    for (const endOther of others) endOther();
    this.isScripted = others.length > 0;
    if (this.isScripted) return false;

    for (const [index, element] of elements.entries()) {
      const movement = element.animate(frames[index], { duration: leftMs, fill: 'forwards' });
      this.moving.set(element, movement);
      movedByBrowser.set(element, this.continueByScript);
    }
    this.end = setTimeout(this.continueByScript, leftMs);
    return true;
  }

  /** Returns the frames of each view, or nothing if React has to render one of them. */
  private framesOf(views: AnimatedProps[], value: MovingValue, leftMs: number) {
    const present = value._value;
    const count = Math.min(Math.ceil(leftMs / FRAME_MS), MOST_FRAMES);
    const all = views.map((): Keyframe[] => []);
    for (let number = 0; number <= count; number++) {
      const part = 1 - (leftMs / this._duration) * (1 - number / count);
      value._value = this._fromValue + this._easing(part) * (this._toValue - this._fromValue);
      for (const [index, view] of views.entries()) {
        const frame = view.frame();
        if (frame) all[index].push(frame);
      }
    }
    value._value = present;
    return all.every(frames => frames.length > count) ? all : undefined;
  }

  /** Also ends the movement if its time is over. */
  private readonly continueByScript = () => {
    clearTimeout(this.end);
    for (const [element, movement] of this.moving) {
      movedByBrowser.delete(element);
      movement.cancel();
    }
    this.moving.clear();
    this.isScripted = true;
    super.onUpdate();
  };
}
