import { CONTAINERS, kitchenUnit, type RecipeUnit } from '../products/kitchenUnits.ts';

// What a text tells of an amount, term by term. `terms.ts` finds the terms.

export type Measure = { quantity: number; unit: RecipeUnit };

/** What is counted. Without a unit, these are pieces. */
export type Count = { quantity: number; unit: RecipeUnit | null };

export type Told = {
  count?: Count;
  /** What is weighed or measured: "15 oz". */
  measure?: Measure;
  /** The weight of a measured volume: "2 cups (250 g)". */
  grams?: number;
  /** The same amount in cups or spoons: "250 g (2 cups)". */
  spooned?: Measure;
  /** Whether the measure is that of one or of all, if the text says so. */
  measureOf?: 'one' | 'all';
  /** Whether the measure was told first: "16 oz (2 packages)". */
  isMeasured?: boolean;
};

/**
 * Where the terms stand: in front of the food, at the end of the text, or in a remark about an
 * amount that is known already. Only in front, the food follows.
 */
export type Place = 'front' | 'end' | 'remark';

export const typeOf = (unit: RecipeUnit | null) => kitchenUnit(unit)?.type;

export const gramsOrMl = ({ quantity, unit }: Measure) =>
  quantity * (kitchenUnit(unit)?.gramsOrMl ?? 0);

const METRIC = ['gram', 'kilogram', 'milliliter', 'liter'];
const SPOONED = ['cup', 'tablespoon', 'teaspoon'];

/** Returns whether two measures form one amount: "1 lb 4 oz", but not "1 lb (16 oz)". */
const isPartOf = (part: Measure, { unit }: Measure) =>
  ((unit === 'pound' && part.unit === 'ounce') || (unit === 'kilogram' && part.unit === 'gram')) &&
  Math.round(gramsOrMl(part)) < Math.round(gramsOrMl({ quantity: 1, unit }));

const isPlus = (sign: string) => /^(?:plus|and|[&+])/i.test(sign);
const isTimes = (sign: string) => /^[x×]/i.test(sign);

/** Adds a measure, or returns nothing if it isn't about the same amount. */
export function withMeasure(
  told: Told,
  measure: Measure,
  sign: string,
  place: Place,
): Told | undefined {
  const { count, measure: first } = told;
  if (!first) {
    // "2 14 oz cans", "2 x 400g"
    const isOfOne = isTimes(sign) || (place !== 'remark' && count?.unit === null);
    return {
      ...told,
      measure,
      isMeasured: !count,
      ...(count && isOfOne && { measureOf: 'one' }),
    };
  }
  const isAlike = typeOf(measure.unit) === typeOf(first.unit);
  // "3/4 cup butter (1/2 cup and 1/4 cup)" isn't more than that.
  const isMore = isPlus(sign) && place !== 'remark';
  if (isAlike && (isMore || (!sign && isPartOf(measure, first)))) {
    const sum = first.quantity + gramsOrMl(measure) / gramsOrMl({ quantity: 1, unit: first.unit });
    // Rounds the sum, because spoons aren't stored as exact parts of a cup.
    return { ...told, measure: { ...first, quantity: Math.round(sum * 1000) / 1000 } };
  }
  if (isPlus(sign) || (!isAlike && !sign && place === 'front')) return undefined;
  if (METRIC.includes(first.unit) && SPOONED.includes(measure.unit) && !told.spooned) {
    return { ...told, spooned: measure };
  }
  const isWeight = !isAlike && typeOf(measure.unit) === 'MASS';
  return isWeight && !told.grams ? { ...told, grams: gramsOrMl(measure) } : told;
}

/** Adds a number of pieces or packages, or returns nothing if the number means something else. */
export function withCount(told: Told, count: Count, sign: string, place: Place): Told | undefined {
  if (told.count) {
    // "2 x 12 eggs", "400 g can tomatoes x 2"
    const quantity = told.count.quantity * count.quantity;
    const unit = told.count.unit ?? count.unit;
    return isTimes(sign) ? { ...told, count: { quantity, unit } } : undefined;
  }
  const isAlone = !count.unit && place === 'remark';
  if (!told.measure) return isAlone ? undefined : { ...told, count };
  if (isTimes(sign)) return { ...told, count, measureOf: 'one', isMeasured: false };
  if (place === 'remark') return { ...told, count };
  // "15 oz 2 cans"
  return CONTAINERS.has(count.unit) ? { ...told, count, isMeasured: false } : undefined;
}
