import { PlatformConfig } from '@shopify/flash-list/dist/native/config/PlatformHelper';
import AccessibilityUtil from 'react-native-web/dist/modules/AccessibilityUtil';
import ImageLoader from 'react-native-web/dist/modules/ImageLoader';

/**
 * Loads icons again that failed while the connection was lost. React Native Web would leave their
 * places empty. This can go when its `Image` does so itself.
 */
function loadImagesAgain() {
  const load = ImageLoader.load;
  ImageLoader.load = (address, onLoad, onError) =>
    load(address, onLoad, event => {
      const image = event instanceof Event && event.target;
      const loadAgain = () => {
        // Without a handler, the picture isn't needed any more.
        if (image instanceof HTMLImageElement && image.onload) image.src = address;
      };
      if (!navigator.onLine) window.addEventListener('online', loadAgain, { once: true });
      onError(event);
    });
}

/**
 * React Native Web renders headings as `h1`, but also gives them the role "heading". The role
 * removes the level, by which screen readers find a page's title. This can go when React Native Web
 * leaves the role out.
 */
function keepHeadingLevels() {
  const roleOf = AccessibilityUtil.propsToAriaRole;
  AccessibilityUtil.propsToAriaRole = props => {
    const role = roleOf(props);
    return role === 'heading' ? undefined : role;
  };
}

/** In browsers, lists would render rows twice as far ahead as on phones, which slows their opening. */
function drawListsAsOnPhones() {
  PlatformConfig.defaultDrawDistance = 250;
}

/** In browsers, the font size is the user's choice, and there is no log box to hide. */
export function setToolkitDefaults() {
  loadImagesAgain();
  keepHeadingLevels();
  drawListsAsOnPhones();
}
