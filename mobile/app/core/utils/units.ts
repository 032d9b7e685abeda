import type { Maybe } from './maybe';

/** "MASS" is measured in grams, "VOLUME" in millilitres. */
export type UnitType = Maybe<string>;

/** An amount in US units; a volume's value is text with one decimal ("34.0"). */
export type ConvertedQuantity = {
  value: number | string;
  unit: string;
  valueOz: number | string;
  valuePound?: number | string;
};

const GRAMS_PER_OUNCE = 28.35;
const OUNCES_PER_POUND = 16;
const MILLILITERS_PER_FLUID_OUNCE = 29.574;

const toTwoSignificantDigits = (value: number) => Number(value.toPrecision(2));

/**
 * Rounds decimal numbers as they are written: 1.005 is stored as slightly less, but must become
 * 1.01.
 */
export const roundToHundredths = (value: number) =>
  Math.round(Number((value * 100).toPrecision(15))) / 100;

export function fromGramsToOz(
  grams: Maybe<number>,
  keepOunces = false,
  verbose = false,
): ConvertedQuantity {
  const ounces = toTwoSignificantDigits((grams ?? 0) / GRAMS_PER_OUNCE);
  const pounds = toTwoSignificantDigits(ounces / OUNCES_PER_POUND);
  const inUnit = (value: number, short: string, long: string) => ({
    value,
    unit: verbose ? long : short,
    valueOz: ounces,
    valuePound: pounds,
  });
  if (Number.isNaN(ounces)) return { value: '', unit: '', valueOz: '', valuePound: '' };
  if (ounces === 1) return inUnit(1, 'oz', 'ounce');
  if (ounces < OUNCES_PER_POUND || keepOunces) return inUnit(ounces, 'oz', 'ounces');
  if (ounces === OUNCES_PER_POUND) return inUnit(1, 'lb', 'pound');
  return inUnit(pounds, 'lbs', 'pounds');
}

export function fromMilliliterToFlOz(
  milliliters: Maybe<number>,
  verbose = false,
): ConvertedQuantity {
  const value = milliliters
    ? toTwoSignificantDigits(milliliters / MILLILITERS_PER_FLUID_OUNCE).toFixed(1)
    : 0;
  const longUnit = value === '1.0' ? 'fluid ounce' : 'fluid ounces';
  return { value, unit: verbose ? longUnit : 'fl oz', valueOz: value };
}

function convert(
  gramsOrMl: Maybe<number>,
  unitName: Maybe<string>,
  unitType: UnitType,
  keepOunces: boolean,
  verbose: boolean,
) {
  if (unitName === 'gram' || unitType === 'MASS') {
    return fromGramsToOz(gramsOrMl, keepOunces, verbose);
  }
  if (unitName === 'milliliter' || unitType === 'VOLUME') {
    return fromMilliliterToFlOz(gramsOrMl, verbose);
  }
  return undefined;
}

export const convertQuantityInGramsOrMl = (
  gramsOrMl: Maybe<number>,
  unitName: Maybe<string>,
  unitType: UnitType,
  keepOunces = false,
) => convert(gramsOrMl, unitName, unitType, keepOunces, false);

export const convertQuantityInGramsOrMlVerbose = (
  gramsOrMl: Maybe<number>,
  unitName: Maybe<string>,
  unitType: UnitType,
) => convert(gramsOrMl, unitName, unitType, false, true);

// When two fractions are equally near, the later one in this list is used, because people measure
// halves and thirds more easily than eighths. A third counts as 0.333, so three of them are
// slightly less than one.
const KITCHEN_FRACTIONS: [number, string][] = [
  [0, ''],
  [1 / 8, '1/8'],
  [3 / 8, '3/8'],
  [5 / 8, '5/8'],
  [7 / 8, '7/8'],
  [1 / 4, '1/4'],
  [3 / 4, '3/4'],
  [0.333, '1/3'],
  [0.666, '2/3'],
  [0.999, '1'],
  [1 / 2, '1/2'],
];

/** Formats an amount with kitchen fractions: 2.25 becomes "2 1/4". */
export function decimalToHumanReadable(amount: number | string) {
  const whole = Math.floor(Number(amount));
  const rest = Number(amount) - whole;
  const distance = ([value]: [number, string]) => Math.abs(value - rest);
  const [, fraction] = KITCHEN_FRACTIONS.reduce((nearest, candidate) =>
    distance(candidate) <= distance(nearest) ? candidate : nearest,
  );
  if (fraction === '1') return `${whole + 1}`;
  if (!fraction) return `${whole}`;
  return whole ? `${whole} ${fraction}` : fraction;
}

const ANY_FRACTION = /[¼-¾⅐-⅞]/g;

/**
 * Reads an amount as people type it: "1.5", "1,5", "1,000", "1 1/2" or "1½". A text without a number
 * counts as 0.
 */
export function readAmount(text: string) {
  const terms = text
    .replace(ANY_FRACTION, ' $&')
    .normalize('NFKC')
    .replace(/\s*[/⁄]\s*/g, '/')
    .replace(/^(\s*[1-9]\d{0,2}),(?=\d{3}\s*$)/, '$1')
    .replace(',', '.')
    .split(/\s+/);
  const amount = terms.reduce((sum, term) => {
    const [top, bottom = 1] = term.split('/').map(Number.parseFloat);
    return sum + (top / bottom || 0);
  }, 0);
  return Number.isFinite(amount) ? Number(amount.toFixed(3)) : 0;
}

export const pluralize = (count: number, word: string, upperCase = false) =>
  `${count} ${word}${count === 1 ? '' : upperCase ? 'S' : 's'}`;

export const pluralizeBaseUnit = (unitName: string, count: number) =>
  count !== 1 && (unitName === 'gram' || unitName === 'milliliter') ? `${unitName}s` : unitName;

type NamedUnit = { name?: Maybe<string>; pluralName?: Maybe<string> };

/** "1/2 pound", "1 pound", "1 1/2 pounds". */
export const unitNameFor = (quantity: Maybe<number>, unit: Maybe<NamedUnit>) =>
  (quantity && quantity <= 1 ? unit?.name : unit?.pluralName) || unit?.name;

/** The rest of a purchase, in packages: "2", "1.5", or "50%" when less than one is left. */
export function formatAvailableQuantity(packages: number) {
  return packages < 1 ? `${Number((packages * 100).toFixed(2))}%` : `${packages}`;
}
