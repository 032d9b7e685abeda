import StyleSheet from 'react-native-web/dist/exports/StyleSheet';
import { styleq as joinStyles } from 'styleq';

const translate = StyleSheet.create;
const notDrawn = new WeakSet<object>();

/** React Native Web needs the names of the styles that reset the browser's own ones. */
const isReset = (name: string) => name.includes('$raw');

/**
 * React Native Web translates all styles of a module into CSS when the module is loaded. At the
 * start, most of them belong to what isn't on screen yet. This can go when it translates each style
 * when that is first drawn.
 */
export function translateStylesWhenDrawn() {
  StyleSheet.create = styles => {
    for (const [name, style] of Object.entries(styles)) {
      if (isReset(name)) translate({ [name]: style });
      // Some packages have a style only for phones.
      else if (style) notDrawn.add(style);
    }
    return styles;
  };
}

/** Replaces the package by which React Native Web joins the styles of each element. */
export const styleq: typeof joinStyles = {
  factory: ({ transform }) =>
    joinStyles.factory({
      transform: style => {
        if (notDrawn.delete(style)) translate({ style });
        return transform(style);
      },
    }),
};
