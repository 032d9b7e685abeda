import createBrowserStyle from 'react-native-web/dist/exports/StyleSheet/compiler/createReactDOMStyle';
import { textScale } from '../screen/textScale';

// React Native Web gives texts a size in pixels, which ignores the size that the user has chosen in
// the browser. This can go when it follows that size.

type Style = { [property: string]: unknown };

/** The root's font size, unless the user has chosen another one. */
const USUAL_ROOT_PX = 16;

/**
 * Texts up to this size grow with the user's choice. Larger ones grow by as many pixels
 * as these, as on Android: they can be read already, and their words would no longer fit
 * into a phone's width.
 */
const GROWING_PX = { fontSize: 12, lineHeight: 17 };

/** Returns the size in CSS. */
export function growing(property: keyof typeof GROWING_PX, size: number) {
  const part = Math.min(size, GROWING_PX[property]);
  const rem = `${part / USUAL_ROOT_PX}rem`;
  return part === size ? rem : `calc(${size - part}px + ${rem})`;
}

const BOLD_FONT = /-(Semibold|Bold|Black)$/;

/**
 * Until the application's fonts are downloaded, and for scripts that they lack, browsers would use
 * a thin font with serifs.
 */
function nameOtherFonts(css: Style, family: string) {
  css.fontFamily = `${css.fontFamily}, system-ui, sans-serif`;
  css.fontWeight = BOLD_FONT.test(family) ? 'bold' : 'normal';
}

/** Larger letters need more lines, and fewer of them fit into each. */
function allowMoreLines(css: Style) {
  if (css.whiteSpace === 'nowrap') {
    css.display = '-webkit-box';
    css.WebkitBoxOrient = 'vertical';
    css.WebkitLineClamp = 1;
    css.whiteSpace = 'pre-wrap';
  }
  const lines = css.WebkitLineClamp;
  if (typeof lines === 'number') css.WebkitLineClamp = Math.ceil(lines * textScale ** 2);
}

/**
 * Replaces how React Native Web writes styles in CSS: texts grow with the font size that the user
 * has chosen in the browser or on the phone. Icons keep their size, as on phones.
 */
export default function createStyle(style?: Style, isInline?: boolean) {
  const css = { ...createBrowserStyle(style, isInline) };
  if (!style || style.fontFamily === 'FontAwesome') return css;
  for (const property of ['fontSize', 'lineHeight'] as const) {
    const size = style[property];
    if (typeof size === 'number') css[property] = growing(property, size);
  }
  if (typeof style.fontFamily === 'string') nameOtherFonts(css, style.fontFamily);
  if (textScale > 1) allowMoreLines(css);
  return css;
}
