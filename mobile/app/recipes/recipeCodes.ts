import { encode as encodePng } from 'fast-png';
import { encode as encodeQrCode } from 'uqr';

const PIXELS_PER_SQUARE = 6;
const [BLACK, WHITE] = [0, 255];

/** A QR code as a PNG in Base64 text. It can still be read with a logo over its middle. */
function drawCode(text: string) {
  const { data: squares, size } = encodeQrCode(text, { border: 2, ecc: 'H' });
  const width = size * PIXELS_PER_SQUARE;
  const data = new Uint8Array(width * width);
  for (let y = 0; y < width; y++) {
    for (let x = 0; x < width; x++) {
      const isBlack = squares[Math.floor(y / PIXELS_PER_SQUARE)][Math.floor(x / PIXELS_PER_SQUARE)];
      data[y * width + x] = isBlack ? BLACK : WHITE;
    }
  }
  const png = encodePng({ width, height: width, data, depth: 8, channels: 1 });
  return btoa(String.fromCharCode(...png));
}

/** The codes on a printed recipe: one opens it in the application, the other also records that it was cooked. */
export const drawRecipeCodes = (recipeLink: string) => ({
  qrViewData: drawCode(recipeLink),
  qrCookedData: drawCode(`${recipeLink}?cooked=true`),
});
