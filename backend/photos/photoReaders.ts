// The functions that run in a process of their own, because reading a photo takes seconds and
// hundreds of megabytes.
import { labelIn } from './label.ts';
import { receiptIn } from './receipts/receipt.ts';
import { recipeIn } from './recipePage.ts';
import { pageRows, receiptRows } from './rowsOfPhotos.ts';
import { scatteredWords } from './words.ts';

export const receiptOnPhotos = async (photos: Uint8Array[]) => receiptIn(await receiptRows(photos));

export const recipeOnPhotos = async (photos: Uint8Array[]) => recipeIn(await pageRows(photos));

export const labelOnPhoto = async (photo: Uint8Array) => labelIn(await scatteredWords(photo));
