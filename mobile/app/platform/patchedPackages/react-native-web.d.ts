declare module 'react-native-web' {
  import type { ReactElement } from 'react';

  /** Creates an HTML element that understands React Native's styles and props. */
  export function unstable_createElement(tag: string, props: object): ReactElement;
}

declare module 'react-native-web/dist/modules/AccessibilityUtil' {
  const AccessibilityUtil: { propsToAriaRole: (props: object) => string | undefined };
  export default AccessibilityUtil;
}

declare module 'react-native-web/dist/exports/StyleSheet/compiler/createReactDOMStyle' {
  type Style = { [property: string]: unknown };
  export default function createReactDOMStyle(style?: Style, isInline?: boolean): Style;
}
