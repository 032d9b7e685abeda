import createDOMProps from 'react-native-web/dist/modules/createDOMProps';
import RenderedProps from 'react-native-web/dist/vendor/react-native/Animated/nodes/AnimatedProps';

const AT_REST_AFTER_MS = 100;

/**
 * Replaces how animations reach the page. React Native Web renders each moving component again for each frame. Here a
 * frame only writes the style that has changed, and React learns where the movement ended. This can go when React
 * Native Web does the same.
 */
export default class AnimatedProps extends RenderedProps {
  private rest?: ReturnType<typeof setTimeout>;

  override update() {
    const { style, ...others } = this.__getAnimatedValue();
    const element = this._animatedView;
    if (!(element instanceof HTMLElement) || Object.keys(others).length > 0) {
      super.update();
      return;
    }
    Object.assign(element.style, createDOMProps('div', { style }).style);
    clearTimeout(this.rest);
    this.rest = setTimeout(() => super.update(), AT_REST_AFTER_MS);
  }
}
