import { createElement as createNode, type ElementType, type ReactNode } from 'react';
import createTranslated from 'react-native-web/dist/exports/createElement';
import AccessibilityUtil from 'react-native-web/dist/modules/AccessibilityUtil';
import createDOMProps from 'react-native-web/dist/modules/createDOMProps';

/**
 * Replaces how React Native Web creates the element of each text. It tells the parts of a text in which direction
 * it is written, with two components more, also if the browser finds that out. This can go when it leaves them out there.
 */
export default function createElement(
  tag: ElementType,
  props: { dir?: string },
  options?: object,
): ReactNode {
  if (props.dir !== 'auto') return createTranslated(tag, props, options);
  const type = AccessibilityUtil.propsToAccessibilityComponent(props) ?? tag;
  return createNode(type, createDOMProps(type, props, options));
}
