import AccessibilityUtil from 'react-native-web/dist/modules/AccessibilityUtil';
import ImageLoader from 'react-native-web/dist/modules/ImageLoader';

/**
 * An icon that is first needed while the connection is gone comes when it is back; the toolkit would
 * leave its place empty. The public `Image` has no way to load again. Goes when it does so itself.
 */
function loadImagesAgain() {
  const load = ImageLoader.load;
  ImageLoader.load = (address, onLoad, onError) =>
    load(address, onLoad, event => {
      const image = event instanceof Event && event.target;
      const loadAgain = () => {
        // Without its handlers nobody waits for it any more.
        if (image instanceof HTMLImageElement && image.onload) image.src = address;
      };
      if (!navigator.onLine) window.addEventListener('online', loadAgain, { once: true });
      onError(event);
    });
}

/**
 * The toolkit draws headings as `h1`, but names their role once more. That takes away their level, and
 * with it the title by which screen readers find a page. Goes when the toolkit leaves the role out.
 */
function keepHeadingLevels() {
  const roleOf = AccessibilityUtil.propsToAriaRole;
  AccessibilityUtil.propsToAriaRole = props => {
    const role = roleOf(props);
    return role === 'heading' ? undefined : role;
  };
}

/** The page's text size is the reader's, and there are no boxes of log messages to hide. */
export function setToolkitDefaults() {
  loadImagesAgain();
  keepHeadingLevels();
}
