import { encode } from 'uqr';
import { drawPng } from '../core/utils/drawPng';

const PIXELS_PER_SQUARE = 6;

/** Draws a QR code that can still be read with a logo in its middle. */
function drawCode(text: string) {
  const { data: squares, size } = encode(text, { border: 2, ecc: 'H' });
  const squareAt = (pixel: number) => Math.floor(pixel / PIXELS_PER_SQUARE);
  return drawPng(size * PIXELS_PER_SQUARE, (x, y) => squares[squareAt(y)][squareAt(x)]);
}

/**
 * Returns the QR codes for a printed recipe. One opens the recipe, and the other also records that
 * it was cooked.
 */
export const drawRecipeCodes = (recipeLink: string) => ({
  qrViewData: drawCode(recipeLink),
  qrCookedData: drawCode(`${recipeLink}?cooked=true`),
});
