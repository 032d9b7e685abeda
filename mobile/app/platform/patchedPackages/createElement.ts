import { createElement as createNode, type ElementType, type ReactNode } from 'react';
import createTranslated from 'react-native-web/dist/exports/createElement';
import classesAndStyle from 'react-native-web/dist/exports/StyleSheet';
import AccessibilityUtil from 'react-native-web/dist/modules/AccessibilityUtil';
import createDOMProps from 'react-native-web/dist/modules/createDOMProps';

type Props = { dir?: string; style?: unknown };

/** Besides the style, these mean the same in HTML. */
const SIMPLE_PROPS = new Set(['children', 'dir', 'onClick', 'onScroll', 'ref', 'style']);

const isPlain = (tag: ElementType, props: Props) => {
  if (tag !== 'div' && tag !== 'span') return false;
  for (const name in props) {
    if (!SIMPLE_PROPS.has(name) && props[name as keyof Props] !== undefined) return false;
  }
  return true;
};

function createPlain(tag: ElementType, { style: styles, ...props }: Props) {
  const [className, style] = classesAndStyle(styles);
  return createNode(tag, { ...props, className, style });
}

/**
 * Replaces how React Native Web creates the element of each view and text.
 *
 * - It looks for 130 props, although most elements only have a style.
 * - It tells the parts of a text in which direction it is written, with two components more, also
 *   if the browser finds that out.
 *
 * This can go when it leaves these out.
 */
export default function createElement(tag: ElementType, props: Props, options?: object): ReactNode {
  const isTranslated = props.dir !== undefined && props.dir !== null && props.dir !== 'auto';
  if (isTranslated) return createTranslated(tag, props, options);
  if (isPlain(tag, props)) return createPlain(tag, props);
  const type = AccessibilityUtil.propsToAccessibilityComponent(props) ?? tag;
  return createNode(type, createDOMProps(type, props, options));
}
