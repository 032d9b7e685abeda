import { printAsync } from 'expo-print';
import type { PrintPage } from './print.types';

export const printPage: PrintPage = page => printAsync({ html: page });
