// The functions that run in a process of their own, because reading a photo takes seconds and
// hundreds of megabytes.
import { reportStep } from '../core/processes/reportStep.ts';
import { joinedSections } from './joinedSections.ts';
import { labelIn } from './labels/label.ts';
import { packageBackIn } from './labels/packageBack.ts';
import type { Photo } from './letters/picture.ts';
import { pageRows, receiptRows } from './letters/rowsOfPhotos.ts';
import { median } from './letters/statistics.ts';
import type { Row } from './letters/words.ts';
import * as receipts from './receipts/receipt.ts';
import * as recipes from './recipePages/recipePage.ts';

export { pageRows, receiptRows };

/** Clear text has a confidence of 90 % or more, and blurred text is read as something else. */
const LEGIBLE = 80;

function isLegible(rows: Row[]) {
  const words = rows.flatMap(row => row.words);
  return median(words.map(({ confidence = 100 }) => confidence)) >= LEGIBLE;
}

/** Joins the photos of one paper, unless one of them is too blurred or dark to be read. */
function legibleRows(sections: Row[][]) {
  const isEmpty = sections.every(rows => rows.length === 0);
  return isEmpty || sections.every(isLegible) ? joinedSections(sections) : undefined;
}

/** Several photos show the sections of one long receipt. */
export function receiptIn(sections: Row[][]) {
  reportStep('Finding the products');
  const rows = legibleRows(sections);
  return rows && receipts.receiptIn(rows);
}

export function recipeIn(sections: Row[][]) {
  const rows = legibleRows(sections);
  return rows && recipes.recipeIn(rows);
}

export const labelOnPhoto = async (photo: Photo) =>
  labelIn((await pageRows(photo)).flatMap(({ words }) => words));

export const backOfPackage = async (photo: Photo) => packageBackIn(await pageRows(photo));
