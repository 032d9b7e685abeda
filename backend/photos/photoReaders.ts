// The functions that run in a process of their own, because reading a photo takes seconds and
// hundreds of megabytes.

import { labelIn } from './label.ts';
import type { Photo } from './picture.ts';
import * as receipts from './receipts/receipt.ts';
import * as recipes from './recipePage.ts';
import { joinedSections, pageRows, receiptRows } from './rowsOfPhotos.ts';
import { type Row, scatteredWords } from './words.ts';

export { pageRows, receiptRows };

/** Several photos show the sections of one long receipt. */
export const receiptIn = (sections: Row[][]) => receipts.receiptIn(joinedSections(sections));

export const recipeIn = (sections: Row[][]) => recipes.recipeIn(joinedSections(sections));

export const labelOnPhoto = async (photo: Photo) => labelIn(await scatteredWords(photo));
