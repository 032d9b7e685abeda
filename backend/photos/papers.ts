// What is called in a process of its own: reading a photo takes seconds and hundreds of megabytes.
import { receiptIn } from './receipt.ts';
import { recipeIn } from './recipePage.ts';
import { pageRows, receiptRows } from './rowsOfPhotos.ts';

export const receiptOnPhotos = async (photos: Uint8Array[]) => receiptIn(await receiptRows(photos));

export const recipeOnPhotos = async (photos: Uint8Array[]) => recipeIn(await pageRows(photos));
