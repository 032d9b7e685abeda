import { client } from '../graphql/client';
import { graphql } from '../graphql/graphql';
import { logError } from '../logging/log';
import type { Maybe } from './maybe';

/** "MASS" is counted in grams, "VOLUME" in millilitres. */
type UnitType = Maybe<string>;
export type UnitSystem = 'CUSTOMARY' | 'METRIC';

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
const METRIC_ROUNDING_STEP = 10;
const LARGE_METRIC_UNIT = 1000;

const withPlurals = (units: string[]) => units.flatMap(unit => [unit, `${unit}s`]);

const METRIC_UNITS = new Set(withPlurals(['gram', 'kilogram', 'milliliter', 'liter']));
const IMPERIAL_UNITS = new Set([
  ...withPlurals(['ounce', 'pound', 'fluid ounce', 'cup', 'quart', 'gallon', 'pint']),
  ...withPlurals(['handful', 'scoop', 'bowl', 'glug']),
  'dash',
  'dashes',
]);

const toTwoSignificantDigits = (value: number) => Number(value.toPrecision(2));

/** Rounds the number as it is written: 1.005 is stored a little below and still gives 1.01. */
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

// Of two fractions equally near, the later one is shown: people measure halves and thirds more
// readily than eighths. A third counts as 0.333, so three of them leave a little below one.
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

/** An amount as cooks measure it: 2.25 is "2 1/4". */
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

export const pluralize = (count: number, word: string, upperCase = false) =>
  `${count} ${word}${count === 1 ? '' : upperCase ? 'S' : 's'}`;

export const pluralizeBaseUnit = (unitName: string, count: number) =>
  count !== 1 && (unitName === 'gram' || unitName === 'milliliter') ? `${unitName}s` : unitName;

const UNIT_SYSTEM_QUERY = graphql(`
  query unitSystemQuery {
    me {
      userSetting {
        unitSystem
      }
    }
  }
`);

export function getPreferredUnitSystem(): UnitSystem {
  const user = client.readQuery({ query: UNIT_SYSTEM_QUERY })?.me;
  return user?.userSetting?.unitSystem === 'METRIC' ? 'METRIC' : 'CUSTOMARY';
}

type IngredientAmount = {
  unitName?: Maybe<string>;
  /** The count in that unit. */
  qty?: Maybe<number>;
  /** The same amount in grams or millilitres, where it is known. */
  qgml?: Maybe<number>;
  unitType?: UnitType;
  defaultAbbreviationSingular?: Maybe<string>;
  defaultAbbreviationPlural?: Maybe<string>;
  /** Of the unit in which the ingredient is usually counted. */
  defaultUnitAbbrevPlural?: Maybe<string>;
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

export function getIngredientStringForPreferredUnitSystem(
  { unitName, qty, qgml, unitType, ...abbreviations }: IngredientAmount,
  unitSystem = getPreferredUnitSystem(),
) {
  if (!unitName) return qty ? `${Number(qty.toFixed(3))}` : '';

  // An amount whose weight isn't known is shown as it was written.
  if (qgml != null && !Number.isNaN(qgml)) {
    if (METRIC_UNITS.has(unitName) && unitSystem === 'CUSTOMARY') {
      const converted = convertQuantityInGramsOrMlVerbose(qgml, unitName, unitType);
      if (converted) return `${decimalToHumanReadable(converted.value)} ${converted.unit}`;
    }
    if (IMPERIAL_UNITS.has(unitName) && unitSystem === 'METRIC') {
      return toMetricText(qgml, unitType, abbreviations.defaultUnitAbbrevPlural);
    }
  }

  const { defaultAbbreviationSingular, defaultAbbreviationPlural } = abbreviations;
  const unit = (qty === 1 && defaultAbbreviationSingular) || defaultAbbreviationPlural || unitName;
  return `${decimalToHumanReadable(qty ?? 0)} ${unit}`;
}

type RecipeIngredient = {
  unitName?: Maybe<string>;
  unitType?: UnitType;
  imperialUnitQuantity?: Maybe<number>;
  quantityInGramsOrMl?: Maybe<number>;
  unitOfMeasurement?: Maybe<{
    defaultAbbreviationSingular?: Maybe<string>;
    defaultAbbreviationPlural?: Maybe<string>;
  }>;
  coreIngredient?: Maybe<{
    defaultUnit?: Maybe<{ unitType?: UnitType; defaultAbbreviationPlural?: Maybe<string> }>;
  }>;
};
type EdgeOrNode<Node> = Node | { node: Node };

const toNode = <Node extends object>(record: EdgeOrNode<Node>) =>
  'node' in record ? record.node : record;

/** Without `withUnit` and a unit name of the caller's, the bare amount. */
export function getIngredientFraction(
  ingredient: EdgeOrNode<RecipeIngredient>,
  quantity?: Maybe<number>,
  unitName?: Maybe<string>,
  withUnit = true,
) {
  const node = toNode(ingredient);
  const amount = quantity || node.imperialUnitQuantity;
  if (amount == null) return '';
  const fraction = decimalToHumanReadable(amount);
  return unitName || withUnit ? `${fraction} ${unitName || node.unitName || ''}` : fraction;
}

/** A recipe line's amount in the user's units, or in those of the given system. */
export function getIngredientUnitQuantityString(
  ingredient: EdgeOrNode<RecipeIngredient>,
  scale = 1,
  unitSystem?: UnitSystem,
) {
  try {
    const node = toNode(ingredient);
    const { quantityInGramsOrMl, unitOfMeasurement } = node;
    const defaultUnit = node.coreIngredient?.defaultUnit;
    return getIngredientStringForPreferredUnitSystem(
      {
        unitName: node.unitName,
        unitType: defaultUnit?.unitType || node.unitType,
        qgml: quantityInGramsOrMl == null ? undefined : quantityInGramsOrMl * scale,
        qty: (node.imperialUnitQuantity ?? 0) * scale,
        defaultAbbreviationSingular: unitOfMeasurement?.defaultAbbreviationSingular,
        defaultAbbreviationPlural: unitOfMeasurement?.defaultAbbreviationPlural,
        defaultUnitAbbrevPlural: defaultUnit?.defaultAbbreviationPlural,
      },
      unitSystem,
    );
  } catch (error) {
    logError(error);
    return '';
  }
}

type SizedProduct = {
  quantityInGramsOrMl?: Maybe<number>;
  defaultUnit?: Maybe<{ name?: Maybe<string>; unitType?: UnitType }>;
};

export function getProductQuantityObj({
  quantityInGramsOrMl,
  defaultUnit,
}: SizedProduct): ConvertedQuantity | { value: 0; unit: '' } {
  const unitType = defaultUnit?.unitType ?? (defaultUnit?.name ? undefined : 'MASS');
  const size = convertQuantityInGramsOrMl(quantityInGramsOrMl, defaultUnit?.name, unitType);
  return size?.value ? size : { value: 0, unit: '' };
}

export function getProductQuantity(product: SizedProduct) {
  const { value, unit } = getProductQuantityObj(product);
  return value ? `${value} ${unit}` : '';
}

export const getProductQuantityType = ({ defaultUnit }: SizedProduct) =>
  !defaultUnit || defaultUnit.unitType === 'MASS' ? 'g' : 'ml';

/** The size of several packages, written behind a product's name: " - 24 oz". */
export function getProductFormattedQuantity(
  { node: { product } }: { node: { product?: Maybe<SizedProduct> } },
  packages: number,
) {
  const gramsOrMl = (product?.quantityInGramsOrMl ?? 0) * packages;
  if (!gramsOrMl) return '';
  const unitType = product?.defaultUnit ? product.defaultUnit.unitType : 'MASS';
  const size = convertQuantityInGramsOrMl(gramsOrMl, undefined, unitType);
  return size ? ` - ${size.value} ${size.unit}` : '';
}

type NutrientEdge = { node: { value?: Maybe<number>; nutrient?: Maybe<{ name?: Maybe<string> }> } };

export const getProductKcal = (product: {
  productnutrientSet?: Maybe<{ edges: readonly NutrientEdge[] }>;
}) =>
  product.productnutrientSet?.edges.find(({ node }) => node.nutrient?.name === 'Calories')?.node
    .value;
