import { createTransformValue } from 'react-native-web/dist/exports/StyleSheet/preprocess';
import createDOMProps from 'react-native-web/dist/modules/createDOMProps';
import RenderedProps, {
  type Frame,
} from 'react-native-web/dist/vendor/react-native/Animated/nodes/AnimatedProps';

const AT_REST_AFTER_MS = 100;

function write(frame: Frame, css: CSSStyleDeclaration) {
  const { opacity, transform, ...others } = frame;
  // Most movements change nothing else.
  if (Object.keys(others).length > 0) {
    Object.assign(css, createDOMProps('div', { style: frame }).style);
    return;
  }
  if (opacity !== undefined) css.opacity = String(opacity);
  if (transform) css.transform = createTransformValue(transform);
}

/**
 * Replaces how animations reach the page. React Native Web renders each moving component again for each frame. Here a
 * frame only writes the style that has changed, and React learns where the movement ended. This can go when React
 * Native Web does the same.
 */
export default class AnimatedProps extends RenderedProps {
  private movedAt = 0;
  private isWaiting = false;

  override update() {
    const { style, ...others } = this.__getAnimatedValue();
    const element = this._animatedView;
    if (!style || !(element instanceof HTMLElement) || Object.keys(others).length > 0) {
      super.update();
      return;
    }
    write(style, element.style);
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
