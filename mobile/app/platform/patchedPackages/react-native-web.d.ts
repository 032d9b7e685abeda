declare module 'react-native-web' {
  import type { ReactElement } from 'react';

  /** Creates an HTML element that understands React Native's styles and props. */
  export function unstable_createElement(tag: string, props: object): ReactElement;
}

declare module 'react-native-web/dist/modules/AccessibilityUtil' {
  const AccessibilityUtil: {
    propsToAriaRole: (props: object) => string | undefined;
  };
  export default AccessibilityUtil;
}

declare module 'react-native-web/dist/exports/StyleSheet/compiler/createReactDOMStyle' {
  type Style = { [property: string]: unknown };
  export default function createReactDOMStyle(style?: Style, isInline?: boolean): Style;
}

declare module 'react-native-web/dist/exports/StyleSheet' {
  type Styles = { [name: string]: object | undefined };

  const StyleSheet: {
    create: (styles: Styles) => Styles;
  };
  export default StyleSheet;
}

declare module 'styleq' {
  type Options = { transform: (style: object) => object };

  export const styleq: {
    factory: (options: Options) => (...styles: unknown[]) => [className: string, style?: object];
  };
}

declare module 'react-native-web/dist/exports/StyleSheet/preprocess' {
  export function createTransformValue(steps: object[]): string;
}

declare module 'react-native-web/dist/modules/createDOMProps' {
  import type { ElementType } from 'react';

  export default function createDOMProps(
    tag: ElementType,
    props: object,
    options?: object,
  ): { style?: object };
}

declare module 'react-native-web/dist/vendor/react-native/Animated/nodes/AnimatedProps' {
  export type Frame = { opacity?: number; transform?: object[]; [property: string]: unknown };

  export default class AnimatedProps {
    protected _animatedView?: unknown;
    protected __getAnimatedValue(): { style?: Frame };
    __getChildren(): AnimatedProps[];
    update(): void;
  }
}

declare module 'react-native-web/dist/vendor/react-native/Animated/animations/TimingAnimation' {
  export type MovingNode = { __getChildren(): MovingNode[] };
  export type MovingValue = MovingNode & { _value: number; hasListeners(): boolean };

  export default class TimingAnimation {
    protected _startTime: number;
    protected _duration: number;
    protected _fromValue: number;
    protected _toValue: number;
    protected _easing: (part: number) => number;
    start(
      from: number,
      onUpdate: (value: number) => void,
      onEnd: (result: { finished: boolean }) => void,
      previous?: TimingAnimation,
      value?: MovingValue,
    ): void;
    protected onUpdate(): void;
    stop(): void;
  }
}

declare module 'react-native-web/dist/exports/UIManager' {
  type Measured = (
    x: number,
    y: number,
    width: number,
    height: number,
    left: number,
    top: number,
  ) => void;

  const UIManager: {
    measure(element: Element, callback: Measured): void;
  };
  export default UIManager;
}
