import type { TextStyle } from 'react-native';
import { TEXT_DARK, TEXT_SOFT, THEME_GREEN } from './colors';

/**
 * What a text is, in place of what it looks like: `title: { ...TEXTS.title, flex: 1 }`. A style adds its
 * place on the screen; one that needs another face, size or colour is an exception, or a name that is missing here.
 */
export const TEXTS = {
  /** The one thing that a whole page is about. */
  page: { color: TEXT_DARK, fontFamily: 'Lato-Black', fontSize: 24 },
  /** Over a sheet, a card or a list. */
  title: { color: TEXT_DARK, fontFamily: 'Lato-Bold', fontSize: 20 },
  /** Over one of several parts of a page. */
  section: { color: TEXT_DARK, fontFamily: 'Lato-Black', fontSize: 18 },
  /** Over some rows: small, grey, mostly in capitals. */
  group: { color: TEXT_SOFT, fontFamily: 'Lato-Bold', fontSize: 12, letterSpacing: 0.5 },
  /** What a row shows: a food, a store, a setting. */
  name: { color: TEXT_DARK, fontFamily: 'Lato-Bold', fontSize: 16 },
  text: { color: TEXT_DARK, fontFamily: 'Lato', fontSize: 16 },
  /** Explains what stands above it. */
  note: { color: TEXT_SOFT, fontFamily: 'Lato', fontSize: 14, lineHeight: 20 },
  /** An amount, a date or a state within a row. */
  detail: { color: TEXT_SOFT, fontFamily: 'Lato', fontSize: 13 },
  label: { color: TEXT_DARK, fontFamily: 'Lato-Bold', fontSize: 14 },
  /** A word that can be pressed. */
  link: { color: THEME_GREEN, fontFamily: 'Lato-Bold', fontSize: 14 },
  /** The same in capitals, at the end of a heading or a row. */
  action: { color: THEME_GREEN, fontFamily: 'Lato-Black', fontSize: 12 },
} as const satisfies Record<string, TextStyle>;
