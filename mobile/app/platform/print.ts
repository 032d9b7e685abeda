import { printAsync } from 'expo-print';
import type { PrintPage } from './print.types';

// How iOS reports a dialog that was closed without printing; Android says nothing then.
const CLOSED = 'ERR_PRINT_INCOMPLETE';

export const printPage: PrintPage = page =>
  printAsync({ html: page }).catch(error => {
    if (error.code !== CLOSED) throw error;
  });
