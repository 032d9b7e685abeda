// The functions that run in a process of their own, because reading a photo takes seconds and
// hundreds of megabytes.
import { reportStep } from '../core/processes/reportStep.ts';
import { labelIn } from './label.ts';
import { packageBackIn } from './packageBack.ts';
import type { Photo } from './picture.ts';
import * as receipts from './receipts/receipt.ts';
import * as recipes from './recipePage.ts';
import { joinedSections, pageRows, receiptRows } from './rowsOfPhotos.ts';
import type { Row } from './words.ts';

export { pageRows, receiptRows };

/** Several photos show the sections of one long receipt. */
export function receiptIn(sections: Row[][]) {
  reportStep('Finding the products');
  return receipts.receiptIn(joinedSections(sections));
}

export const recipeIn = (sections: Row[][]) => recipes.recipeIn(joinedSections(sections));

export const labelOnPhoto = async (photo: Photo) =>
  labelIn((await pageRows(photo)).flatMap(({ words }) => words));

export const backOfPackage = async (photo: Photo) => packageBackIn(await pageRows(photo));
