import { one } from '../core/database/database.ts';
import type { Product } from './tables.ts';

/** Removes a leading 0, because some scanners add one to American codes of 12 digits. */
export const plainBarcode = (text: string) => text.replace(/\D/g, '').replace(/^0(?=\d{12}$)/, '');

export const productByBarcode = (text: string) =>
  one<Product>('SELECT * FROM products WHERE upc = ?', plainBarcode(text));
