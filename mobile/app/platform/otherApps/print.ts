import { printAsync } from 'expo-print';
import { Platform } from 'react-native';
import type { PrintPage } from './print.types';

// The error on iOS when the user closes the dialog without printing. Android reports nothing then.
const CLOSED = 'ERR_PRINT_INCOMPLETE';

/** Half an inch, in points. Without margins, printers would cut off the edges of the text. */
const MARGIN = 36;

// Android takes the margins from the page, and iOS from the options.
const margins = { top: MARGIN, right: MARGIN, bottom: MARGIN, left: MARGIN };
const withMargins = (page: string) =>
  Platform.OS === 'android' ? `${page}<style>@page { margin: ${MARGIN}pt }</style>` : page;

export const printPage: PrintPage = page =>
  printAsync({ html: withMargins(page), margins }).catch(error => {
    if (error.code !== CLOSED) throw error;
  });
