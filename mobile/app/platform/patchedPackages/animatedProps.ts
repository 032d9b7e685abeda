import { createTransformValue } from 'react-native-web/dist/exports/StyleSheet/preprocess';
import createDOMProps from 'react-native-web/dist/modules/createDOMProps';
import RenderedProps, {
  type Frame,
} from 'react-native-web/dist/vendor/react-native/Animated/nodes/AnimatedProps';

const AT_REST_AFTER_MS = 100;

/** The elements that the browser moves by itself, each with what ends that. */
export const movedByBrowser = new WeakMap<HTMLElement, () => void>();

function toCss(frame: Frame): Keyframe {
  const { opacity, transform, ...others } = frame;
  // Most movements change nothing else.
  if (Object.keys(others).length > 0) return { ...createDOMProps('div', { style: frame }).style };
  const css: Keyframe = {};
  if (opacity !== undefined) css.opacity = String(opacity);
  if (transform) css.transform = createTransformValue(transform);
  return css;
}

/**
 * Replaces how animations reach the page. React Native Web renders each moving component again for
 * each frame. Here a frame only writes the style that has changed, and React learns where the
 * movement ended. This can go when React Native Web does the same.
 */
export default class AnimatedProps extends RenderedProps {
  private movedAt = 0;
  private isWaiting = false;

  get element() {
    return this._animatedView instanceof HTMLElement ? this._animatedView : undefined;
  }

  /**
   * Returns the styles that move, as they are now, or nothing if React has to render what changes.
   */
  frame() {
    const { style, ...others } = this.__getAnimatedValue();
    return style && Object.keys(others).length === 0 ? toCss(style) : undefined;
  }

  override update() {
    const { element } = this;
    const frame = element && this.frame();
    if (!frame) {
      super.update();
      return;
    }
    movedByBrowser.get(element)?.();
    Object.assign(element.style, frame);
    this.movedAt = performance.now();
    if (!this.isWaiting) this.renderAtRest(AT_REST_AFTER_MS);
  }

  private renderAtRest(afterMs: number) {
    this.isWaiting = true;
    setTimeout(() => {
      const leftMs = this.movedAt + AT_REST_AFTER_MS - performance.now();
      this.isWaiting = leftMs > 0;
      if (this.isWaiting) this.renderAtRest(leftMs);
      else super.update();
    }, afterMs);
  }
}
