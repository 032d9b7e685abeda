// The functions that run in a process of their own, because reading a photo takes seconds and
// hundreds of megabytes.
import { reportStep } from '../core/processes/reportStep.ts';
import { waysToJoin } from './joinedSections.ts';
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

/** Returns whether each photo of a paper can be read, or none shows any text. */
const areLegible = (sections: Row[][]) =>
  sections.every(rows => rows.length === 0) || sections.every(isLegible);

/**
 * Several photos show the sections of one long receipt. Its sum tells whether a row on two photos
 * was bought twice.
 */
export function receiptIn(sections: Row[][]) {
  reportStep('Finding the products');
  if (!areLegible(sections)) return undefined;
  const [likeliest, ...others] = waysToJoin(sections);
  const receipt = receipts.receiptIn(likeliest);
  if (!receipt.isIncomplete) return receipt;
  return others.map(receipts.receiptIn).find(({ isIncomplete }) => !isIncomplete) ?? receipt;
}

export const recipeIn = (sections: Row[][]) =>
  areLegible(sections) ? recipes.recipeIn(waysToJoin(sections)[0]) : undefined;

export const labelOnPhoto = async (photo: Photo) =>
  labelIn((await pageRows(photo)).flatMap(({ words }) => words));

export const backOfPackage = async (photo: Photo) => packageBackIn(await pageRows(photo));
