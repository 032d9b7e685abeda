import { all } from '../core/database/database.ts';
import { plainText } from '../foods/whichFood.ts';
import type { Product } from '../products/tables.ts';
import type { Certification, NutrientClaim } from '../schema/words.ts';
import type { Amounts, NutrientName } from './nutrients.ts';

// What may be printed on a package. The limits are those for labels in the United States, which has
// none for "low sugar": that is the European one.

type Label = {
  /** The words of the product's name and description, in lower case, with a space around each. */
  text: string;
  servingInGrams: number;
  /** In one serving. */
  amounts: Amounts;
};
type Test = (label: Label) => boolean;

/** Of whatever is eaten in small amounts, 50 grams count. */
const SMALL_SERVING_IN_GRAMS = 30;
const COUNTED_IN_GRAMS = 50;

// An unknown amount confirms nothing.
const hasAtLeast =
  (name: NutrientName, least: number): Test =>
  ({ amounts }) =>
    (amounts[name] ?? 0) >= least;
const hasLessThan =
  (name: NutrientName, limit: number): Test =>
  ({ amounts }) =>
    (amounts[name] ?? limit) < limit;
const isLowIn =
  (name: NutrientName, most: number): Test =>
  ({ amounts, servingInGrams }) => {
    const isSmall = servingInGrams <= SMALL_SERVING_IN_GRAMS;
    const factor = isSmall ? COUNTED_IN_GRAMS / servingInGrams : 1;
    return (amounts[name] ?? Infinity) * factor <= most;
  };
const isLowInFat = isLowIn('Fat', 3);
const hasFiber = hasAtLeast('Fiber', 2.8);
const hasProtein = hasAtLeast('Protein', 5);

const WHOLE_GRAINS =
  / (whole ?(wheat|meal|rye)|(brown|wild) rice|oats|oatmeal(?! (cookie|raisin))|quinoa|bulgur|buckwheat|popcorn) /;

/** What confirms a claim that the product's name and description don't make. */
const TESTS: Record<string, Test | undefined> = {
  'Good Source of Fiber': hasFiber,
  'Good Source of Protein': hasProtein,
  Healthy: label =>
    isLowInFat(label) &&
    isLowIn('Saturated Fat', 1)(label) &&
    isLowIn('Sodium', 0.48)(label) &&
    (hasFiber(label) || hasProtein(label)),
  'Low Calorie': isLowIn('Calories', 40),
  'Low Fat': isLowInFat,
  'Low Sodium': isLowIn('Sodium', 0.14),
  'Low Sugar': ({ amounts, servingInGrams }) =>
    (amounts.Sugar ?? Infinity) <= (servingInGrams * 5) / 100,
  'Sugar Free': hasLessThan('Sugar', 0.5),
  'Whole Grain': ({ text }) => WHOLE_GRAINS.test(text),
  'Fat Free': hasLessThan('Fat', 0.5),
  // Organic food never contains any.
  'Non GMO': ({ text }) => text.includes(' organic '),
} satisfies Partial<Record<NutrientClaim | Certification, Test>>;

const confirms = (label: Label, claim: string) =>
  // Many brands call themselves healthy.
  (claim !== 'Healthy' && label.text.includes(` ${claim.toLowerCase()} `)) || TESTS[claim]?.(label);

type Row = {
  id: number;
  text: string;
  servingInGrams: number | null;
  amounts: string;
};

/** Selects the products whose data confirm all of the claims. */
export function withClaims(products: Product[], claims: readonly string[]) {
  if (claims.length === 0) return products;
  const rows = all<Row>`
    SELECT id, concat_ws(' ', productName, description, bulletDescription) AS text,
      servingSizeInGrams AS servingInGrams,
      (SELECT json_group_object(name, value) FROM productNutrients
       JOIN nutrients ON nutrients.id = nutrientId WHERE productId = products.id) AS amounts
    FROM products WHERE id IN ${products.map(({ id }) => id)}`;
  const fit = rows.filter(({ text, servingInGrams, amounts }) => {
    const label = {
      text: ` ${plainText(text).replace(/[^\p{L}\p{N}]+/gu, ' ')} `,
      servingInGrams: servingInGrams ?? 0,
      amounts: servingInGrams ? JSON.parse(amounts) : {},
    };
    return claims.every(claim => confirms(label, claim));
  });
  const ids = new Set(fit.map(({ id }) => id));
  return products.filter(({ id }) => ids.has(id));
}
