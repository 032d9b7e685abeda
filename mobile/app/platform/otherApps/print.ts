import { printAsync } from 'expo-print';
import type { PrintPage } from './print.types';

// The error on iOS when the user closes the dialog without printing. Android reports nothing then.
const CLOSED = 'ERR_PRINT_INCOMPLETE';

export const printPage: PrintPage = page =>
  printAsync({ html: page }).catch(error => {
    if (error.code !== CLOSED) throw error;
  });
