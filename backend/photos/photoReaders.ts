// The functions that run in a process of their own, because reading a photo takes seconds and
// hundreds of megabytes.
import { reportStep } from '../core/processes/reportStep.ts';
import { labelIn } from './labels/label.ts';
import { packageBackIn } from './labels/packageBack.ts';
import type { Photo } from './letters/picture.ts';
import { pageRows, receiptRows } from './letters/rowsOfPhotos.ts';
import { median } from './letters/statistics.ts';
import type { Row } from './letters/words.ts';
import * as receipts from './receipts/receipt.ts';
import * as recipes from './recipePages/recipePage.ts';
import { waysToJoin } from './sections/joinedSections.ts';

export { pageRows, receiptRows };

/** Clear text has a confidence of 90 % or more, and blurred text is read as something else. */
const LEGIBLE = 80;

/** A photo without a paper shows fewer words, which are the pattern of something else. */
const FEWEST_WORDS = 5;

const wordsIn = (rows: Row[]) => rows.flatMap(({ words }) => words);

const isLegible = (rows: Row[]) =>
  median(wordsIn(rows).map(({ confidence = 100 }) => confidence)) >= LEGIBLE;

/**
 * Returns the photos that show a section of the paper, or nothing if one of them can't be read.
 */
function legibleSections(photos: Row[][]) {
  const sections = photos.filter(rows => wordsIn(rows).length >= FEWEST_WORDS || isLegible(rows));
  if (sections.length === 0) return photos.every(rows => rows.length === 0) ? photos : undefined;
  return sections.every(isLegible) ? sections : undefined;
}

/**
 * Several photos show the sections of one long receipt. Its sum tells whether a row on two photos
 * was bought twice.
 */
export function receiptIn(photos: Row[][]) {
  reportStep('Finding the products');
  const sections = legibleSections(photos);
  if (!sections) return undefined;
  const [likeliest, ...others] = waysToJoin(sections);
  const receipt = receipts.receiptIn(likeliest);
  if (!receipt.isIncomplete) return receipt;
  return others.map(receipts.receiptIn).find(({ isIncomplete }) => !isIncomplete) ?? receipt;
}

export function recipeIn(photos: Row[][]) {
  const sections = legibleSections(photos);
  return sections && recipes.recipeIn(waysToJoin(sections)[0]);
}

export const labelOnPhoto = async (photo: Photo) =>
  labelIn((await pageRows(photo)).flatMap(({ words }) => words));

export const backOfPackage = async (photo: Photo) => packageBackIn(await pageRows(photo));
