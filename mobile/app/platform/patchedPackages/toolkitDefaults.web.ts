import { PlatformConfig } from '@shopify/flash-list/dist/native/config/PlatformHelper';
import AccessibilityUtil from 'react-native-web/dist/modules/AccessibilityUtil';
import { translateStylesWhenDrawn } from './stylesWhenDrawn';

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

/**
 * In browsers, lists would render rows twice as far ahead as on phones, which slows their opening.
 */
function drawListsAsOnPhones() {
  PlatformConfig.defaultDrawDistance = 250;
}

/** In browsers, the font size is the user's choice, and there is no log box to hide. */
export function setToolkitDefaults() {
  translateStylesWhenDrawn();
  keepHeadingLevels();
  drawListsAsOnPhones();
}
