import { kitchenUnit, type RecipeUnit } from '../products/kitchenUnits.ts';

const FRACTIONS = [
  [1, 8],
  [1, 4],
  [1, 3],
  [3, 8],
  [1, 2],
  [5, 8],
  [2, 3],
  [3, 4],
  [7, 8],
] as const;
const CLOSE = 0.01;

/** Returns an amount as cooks write it, such as "1 1/2" for 1.5. */
export function writtenAmount(quantity: number) {
  const whole = Math.floor(quantity + CLOSE);
  const rest = quantity - whole;
  if (rest < CLOSE) return String(whole);
  const fraction = FRACTIONS.find(([top, bottom]) => Math.abs(rest - top / bottom) < CLOSE);
  if (!fraction) return String(Math.round(quantity * 100) / 100);
  return whole ? `${whole} ${fraction.join('/')}` : fraction.join('/');
}

type Line = {
  quantity: number | null;
  unit: RecipeUnit | null;
  words: string;
  notes?: string | null;
};

/** Returns a line as a cookbook prints it: "1 1/2 cups flour, sifted". */
export function formatLine({ quantity, unit, words, notes }: Line) {
  const unitWord = quantity && quantity > 1 ? kitchenUnit(unit)?.plural : unit;
  const line = [quantity && writtenAmount(quantity), unitWord, words].filter(Boolean).join(' ');
  return notes ? `${line}, ${notes}` : line;
}
