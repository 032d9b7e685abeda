import { PlatformConfig } from '@shopify/flash-list/dist/native/config/PlatformHelper';
import { StyleSheet } from 'react-native';
import AccessibilityUtil from 'react-native-web/dist/modules/AccessibilityUtil';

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

/**
 * React Native Web writes all styles of a file into the page when the file runs, also those of what isn't shown yet.
 * Here, each style is written when it is first used. This can go when React Native Web does the same.
 */
function writeStylesWhenUsed() {
  const write = StyleSheet.create;
  const create = (styles: Record<string, object>) => {
    const written: typeof styles = {};
    for (const [name, style] of Object.entries(styles)) {
      const property = { configurable: true, enumerable: true };
      const get = () => {
        const value = write({ [name]: style })[name];
        Object.defineProperty(written, name, { ...property, value });
        return value;
      };
      Object.defineProperty(written, name, { ...property, get });
    }
    return written;
  };
  Object.assign(StyleSheet, { create });
}

/** In browsers, the font size is the user's choice, and there is no log box to hide. */
export function setToolkitDefaults() {
  keepHeadingLevels();
  drawListsAsOnPhones();
  writeStylesWhenUsed();
}
