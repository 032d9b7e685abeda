import type { TextStyle } from 'react-native';
import { screen } from '../../platform/screen/screen';
import { MAX_MOBILE_WIDTH } from '../../platform/screen/screenLimits';
import { textScale } from '../../platform/screen/textScale';
import { GREEN_TEXT, TEXT_DARK, TEXT_SOFT } from './colors';

/**
 * Text styles, named after what a text is: `title: { ...TEXTS.title, flex: 1 }`. A component adds
 * only the layout. If it needs another font, size or colour, that is an exception, or a style is
 * missing here.
 */
export const TEXTS = {
  /** The title of a whole page. */
  page: { color: TEXT_DARK, fontFamily: 'Lato-Black', fontSize: 24 },
  /** The title of a sheet, a card or a list. */
  title: { color: TEXT_DARK, fontFamily: 'Lato-Bold', fontSize: 20 },
  /** The title of one part of a page. */
  section: { color: TEXT_DARK, fontFamily: 'Lato-Black', fontSize: 18 },
  /** The label above a group of rows: small, grey, and mostly in capitals. */
  group: { color: TEXT_SOFT, fontFamily: 'Lato-Bold', fontSize: 12, letterSpacing: 0.5 },
  /** The main text of a row: a food, a store, a setting. */
  name: { color: TEXT_DARK, fontFamily: 'Lato-Bold', fontSize: 16 },
  text: { color: TEXT_DARK, fontFamily: 'Lato', fontSize: 16 },
  /** A short text of its own, such as a description or an amount. */
  small: { color: TEXT_DARK, fontFamily: 'Lato', fontSize: 14, lineHeight: 20 },
  /** Explains the text above it. */
  note: { color: TEXT_SOFT, fontFamily: 'Lato', fontSize: 14, lineHeight: 20 },
  /** A remark next to something, such as how an ingredient is prepared. */
  aside: { color: TEXT_SOFT, fontFamily: 'Lato-Italic', fontSize: 14, lineHeight: 20 },
  /** An amount, a date or a state within a row. */
  detail: { color: TEXT_SOFT, fontFamily: 'Lato', fontSize: 13 },
  label: { color: TEXT_DARK, fontFamily: 'Lato-Bold', fontSize: 14 },
  /** A text that can be pressed. */
  link: { color: GREEN_TEXT, fontFamily: 'Lato-Bold', fontSize: 14 },
  /** A larger link, such as a button in a header. */
  command: { color: GREEN_TEXT, fontFamily: 'Lato-Bold', fontSize: 16 },
  /** A link in capitals, at the end of a heading or a row. */
  action: { color: GREEN_TEXT, fontFamily: 'Lato-Black', fontSize: 12 },
  /** White text on a button, a toast or a picture. */
  onColor: { color: 'white', fontFamily: 'Lato-Bold', fontSize: 15 },
  /** A number or a word in a small coloured badge. */
  mark: { color: 'white', fontFamily: 'Lato-Black', fontSize: 11 },
} as const satisfies Record<string, TextStyle>;

/**
 * For shortened texts on the right: browsers write the "…" beyond the text's edge, where
 * it would be cut off. Without the smallest width, a long word such as an e-mail address
 * would run out of the row.
 */
export const ROOM_FOR_DOTS = {
  marginRight: -14,
  minWidth: 0,
  paddingRight: 14,
} as const satisfies TextStyle;

/**
 * The layout of a text that fills the rest of its row and that people write themselves. Without the
 * smallest width, a browser lets a link or another long word run out of the row.
 */
export const FILLS_ROW = { flex: 1, minWidth: 0 } as const satisfies TextStyle;

const isNarrow = screen.measureLayout().width <= MAX_MOBILE_WIDTH;

/**
 * Returns the size of a picture beside a text. In a narrow window it makes room for larger letters.
 */
export const besideText = (size: number) =>
  isNarrow && textScale > 1 ? Math.round(size / Math.sqrt(textScale)) : size;

/**
 * Returns the `numberOfLines` for a text on a picture. Elsewhere, larger letters get more lines, but a
 * picture has no more room for them.
 */
export const linesOnPicture = (lines: number) => Math.max(lines / textScale ** 2, 1);

/** For white text whose ground may be yellow, or a picture that is missing. */
export const READABLE_ON_LIGHT = {
  textShadowColor: 'rgba(0, 0, 0, 0.4)',
  textShadowRadius: 3,
} as const satisfies TextStyle;
