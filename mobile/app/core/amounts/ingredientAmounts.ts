import { logError } from '../logging/log';
import { knownUser } from '../user/currentUser';
import type { Maybe } from '../utils/maybe';
import {
  convertQuantityInGramsOrMlVerbose,
  decimalToHumanReadable,
  pluralize,
  readAmount,
  roundToHundredths,
  type UnitType,
} from '../utils/units';

type UnitSystem = 'CUSTOMARY' | 'METRIC';

const METRIC_ROUNDING_STEP = 10;
const LARGE_METRIC_UNIT = 1000;

/**
 * The units to use when no fraction is near an amount, the larger ones first: half of 1/3 cup isn't
 * 1/8 cup, but 2 2/3 tablespoons.
 */
const SMALLER_UNITS: Record<string, [count: number, unit: keyof typeof SHORT_UNITS][]> = {
  cup: [
    [16, 'tablespoon'],
    [48, 'teaspoon'],
  ],
  tablespoon: [[3, 'teaspoon']],
  pound: [[16, 'ounce']],
};
const SHORT_UNITS = { tablespoon: 'tbsp', teaspoon: 'tsp', ounce: 'oz' };
const SMALLEST_FRACTION = '1/8';

/** Nobody tastes a smaller difference. */
const GREATEST_ERROR = 0.15;

/** Returns whether the fraction with which an amount is written is near it. */
const hasFraction = (quantity: number) =>
  Math.abs(readAmount(decimalToHumanReadable(quantity)) - quantity) <= GREATEST_ERROR * quantity;

const singularOf = (unit: string) => unit.replace(/s$/, '');

const MILLILITERS: Record<string, number> = { milliliter: 1, liter: 1000 };

const withPlurals = (units: string[]) => units.flatMap(unit => [unit, `${unit}s`]);

const METRIC_UNITS = new Set(withPlurals(['gram', 'kilogram', 'milliliter', 'liter']));
const IMPERIAL_UNITS = new Set([
  ...withPlurals(['ounce', 'pound', 'fluid ounce', 'cup', 'quart', 'gallon', 'pint']),
  ...withPlurals(['handful', 'scoop', 'bowl', 'glug']),
  'dash',
  'dashes',
]);

export const getPreferredUnitSystem = (): UnitSystem =>
  knownUser()?.userSetting?.unitSystem === 'METRIC' ? 'METRIC' : 'CUSTOMARY';

/** Returns whether the user has chosen other units than those of this amount. */
export const isConvertedToMetric = (unitName: Maybe<string>) =>
  getPreferredUnitSystem() === 'METRIC' && IMPERIAL_UNITS.has(unitName ?? '');

type IngredientAmount = {
  unitName?: Maybe<string>;
  /** The amount in `unitName`. */
  qty?: Maybe<number>;
  /** The same amount in grams or millilitres, if known. */
  qgml?: Maybe<number>;
  unitType?: UnitType;
  defaultAbbreviationSingular?: Maybe<string>;
  defaultAbbreviationPlural?: Maybe<string>;
  /** The plural abbreviation of the unit in which the ingredient is usually measured. */
  defaultUnitAbbrevPlural?: Maybe<string>;
  /** Replaces the unit system that the user prefers. */
  unitSystem?: UnitSystem;
};

function toMetricText(gramsOrMl: number, unitType: UnitType, abbreviation: Maybe<string>) {
  const isMass = unitType === 'MASS';
  if (gramsOrMl >= LARGE_METRIC_UNIT) {
    const amount = roundToHundredths(gramsOrMl / LARGE_METRIC_UNIT);
    return pluralize(amount, isMass ? 'kilogram' : 'liter');
  }
  const amount = Math.round(gramsOrMl / METRIC_ROUNDING_STEP) * METRIC_ROUNDING_STEP;
  return abbreviation
    ? `${amount} ${abbreviation}`
    : pluralize(amount, isMass ? 'gram' : 'milliliter');
}

/** Returns nothing if no fraction is near the amount: 5 grams of salt aren't 1/8 ounce. */
function toCustomaryText({ unitName, qty, qgml, unitType }: IngredientAmount) {
  const unit = unitName ?? '';
  // A liter of broth isn't weighed, although broth is sold by weight.
  const milliliters = (qty ?? 0) * (MILLILITERS[singularOf(unit)] ?? 0);
  const converted = milliliters
    ? convertQuantityInGramsOrMlVerbose(milliliters, 'milliliter', 'VOLUME')
    : convertQuantityInGramsOrMlVerbose(qgml, unit, unitType);
  if (!converted || !hasFraction(Number(converted.value))) return undefined;
  const isUpToOne = Number(converted.value) <= 1;
  const shownUnit = isUpToOne ? singularOf(converted.unit) : converted.unit;
  return `${decimalToHumanReadable(converted.value)} ${shownUnit}`;
}

export function getIngredientStringForPreferredUnitSystem({
  unitName,
  qty,
  qgml,
  unitType,
  unitSystem = getPreferredUnitSystem(),
  ...abbreviations
}: IngredientAmount) {
  if (!unitName) return qty ? toAmount(qty) : '';

  const asWritten = () => toKitchenText(qty ?? 0, unitName, abbreviations);
  if (qgml == null || Number.isNaN(qgml)) return asWritten();
  if (unitSystem === 'CUSTOMARY' && METRIC_UNITS.has(unitName)) {
    return toCustomaryText({ unitName, qty, qgml, unitType }) ?? asWritten();
  }
  const isMeasurable = qgml >= METRIC_ROUNDING_STEP / 2;
  return unitSystem === 'METRIC' && IMPERIAL_UNITS.has(unitName) && isMeasurable
    ? toMetricText(qgml, unitType, abbreviations.defaultUnitAbbrevPlural)
    : asWritten();
}

/** Nobody measures 83 1/3 grams. Only amounts of up to ten, such as kilograms, need decimals. */
const toMetricAmount = (quantity: number) =>
  `${quantity < METRIC_ROUNDING_STEP ? roundToHundredths(quantity) : Math.round(quantity)}`;

/** Formats an amount as "1 1/2", but never as "0", because the ingredient is needed. */
function toAmount(quantity: number) {
  const amount = decimalToHumanReadable(quantity);
  return quantity > 0 && amount === '0' ? SMALLEST_FRACTION : amount;
}

/**
 * Formats an amount as "1/2 cup" or "1 1/2 cups", but never as "0 cups", because the ingredient is
 * needed.
 */
function toKitchenText(
  quantity: number,
  unitName: string,
  { defaultAbbreviationSingular, defaultAbbreviationPlural }: IngredientAmount = {},
): string {
  const amount = decimalToHumanReadable(quantity);
  const smaller = SMALLER_UNITS[singularOf(unitName)];
  if (smaller && !hasFraction(quantity)) {
    const isEnough = ([count]: (typeof smaller)[number]) => quantity * count >= 1;
    const [count, unit] = smaller.find(isEnough) ?? smaller[smaller.length - 1];
    // Amounts of one list are written in one way: "2 tablespoons" and "3 1/3 tablespoons".
    const [one, several] = defaultAbbreviationPlural
      ? [SHORT_UNITS[unit], SHORT_UNITS[unit]]
      : [unit, `${unit}s`];
    return toKitchenText(quantity * count, unit, {
      defaultAbbreviationSingular: one,
      defaultAbbreviationPlural: several,
    });
  }

  const isUpToOne = quantity < 1 || amount === '1';
  const unit = (isUpToOne && defaultAbbreviationSingular) || defaultAbbreviationPlural || unitName;
  return `${METRIC_UNITS.has(unitName) ? toMetricAmount(quantity) : toAmount(quantity)} ${unit}`;
}

export type MeasuredIngredient = {
  /** The amount as a text, if this stands for several lines. */
  amount?: string;
  unitName?: Maybe<string>;
  unitType?: UnitType;
  imperialUnitQuantity?: Maybe<number>;
  quantityInGramsOrMl?: Maybe<number>;
  /** The part of the amount that is enough: a half for "1 to 2 tablespoons". */
  smallestShare?: Maybe<number>;
  unitOfMeasurement?: Maybe<{
    defaultAbbreviationSingular?: Maybe<string>;
    defaultAbbreviationPlural?: Maybe<string>;
  }>;
  coreIngredient?: Maybe<{
    defaultUnit?: Maybe<{ unitType?: UnitType; defaultAbbreviationPlural?: Maybe<string> }>;
  }>;
};
export type EdgeOrNode<Node> = Node | { node: Node };

export const toNode = <Node extends object>(record: EdgeOrNode<Node>) =>
  'node' in record ? record.node : record;

const AMOUNT_WITH_UNIT = /^([\d /.]*\d) ?(.*)$/;

/** Joins two amounts: "1–2 tablespoons", "3 tablespoons – 1/4 cup". */
function toRange(least: string, most: string) {
  if (least === most) return most;
  const [, amount, unit] = least.match(AMOUNT_WITH_UNIT) ?? [];
  const [, , unitOfMost] = most.match(AMOUNT_WITH_UNIT) ?? [];
  const isSameUnit = amount && singularOf(unit) === singularOf(unitOfMost ?? '');
  return isSameUnit ? `${amount}–${most}` : `${least} – ${most}`;
}

/** Returns only the amount when `withUnit` is false and no unit name is given. */
export function getIngredientFraction(
  ingredient: EdgeOrNode<MeasuredIngredient>,
  quantity?: Maybe<number>,
  unitName?: Maybe<string>,
  withUnit = true,
) {
  const node = toNode(ingredient);
  const amount = quantity || node.imperialUnitQuantity;
  if (amount == null) return '';
  const share = quantity ? 1 : (node.smallestShare ?? 1);
  const fraction = toRange(decimalToHumanReadable(amount * share), decimalToHumanReadable(amount));
  return unitName || withUnit ? `${fraction} ${unitName || node.unitName || ''}` : fraction;
}

/** Formats a recipe line's amount, in the user's unit system unless another one is given. */
export function getIngredientUnitQuantityString(
  ingredient: EdgeOrNode<MeasuredIngredient>,
  scale = 1,
  unitSystem?: UnitSystem,
) {
  try {
    const node = toNode(ingredient);
    if (node.amount !== undefined) return node.amount;
    const { quantityInGramsOrMl, unitOfMeasurement } = node;
    const defaultUnit = node.coreIngredient?.defaultUnit;
    const textFor = (times: number) =>
      getIngredientStringForPreferredUnitSystem({
        unitName: node.unitName,
        unitType: defaultUnit?.unitType || node.unitType,
        qgml: quantityInGramsOrMl == null ? undefined : quantityInGramsOrMl * times,
        qty: (node.imperialUnitQuantity ?? 0) * times,
        defaultAbbreviationSingular: unitOfMeasurement?.defaultAbbreviationSingular,
        defaultAbbreviationPlural: unitOfMeasurement?.defaultAbbreviationPlural,
        defaultUnitAbbrevPlural: defaultUnit?.defaultAbbreviationPlural,
        unitSystem,
      });
    const most = textFor(scale);
    return node.smallestShare ? toRange(textFor(scale * node.smallestShare), most) : most;
  } catch (error) {
    logError(error);
    return '';
  }
}
