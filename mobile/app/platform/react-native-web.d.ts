declare module 'react-native-web' {
  import type { ReactElement } from 'react';

  /** An element of the page that understands the toolkit's styles and properties. */
  export function unstable_createElement(tag: string, props: object): ReactElement;
}

declare module 'react-native-web/dist/modules/ImageLoader' {
  type Load = (
    address: string,
    onLoad: (event: unknown) => void,
    onError: (event: unknown) => void,
  ) => number;
  const ImageLoader: { load: Load };
  export default ImageLoader;
}

declare module 'react-native-web/dist/modules/AccessibilityUtil' {
  const AccessibilityUtil: { propsToAriaRole: (props: object) => string | undefined };
  export default AccessibilityUtil;
}
