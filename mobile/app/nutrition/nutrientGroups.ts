import type { Maybe } from '../core/utils/maybe';

type Nutrient = {
  id: string;
  name: string;
  recommendedDailyValue?: Maybe<number>;
  preferredUnitOfMeasurement?: Maybe<string>;
  color?: Maybe<string>;
  order?: Maybe<number>;
};

/** Nutrients have up to three levels, such as Fat, Saturated Fat, and one fatty acid. */
type NutrientInTree = Nutrient & { parent?: Maybe<Nutrient & { parent?: Maybe<{ id: string }> }> };

export type NutrientEdge = {
  node: { id: string; value?: Maybe<number>; nutrient?: Maybe<NutrientInTree> };
};

/** A nutrient with its amount. */
export type NutrientLine = { nutrient: Nutrient; value: number };

export type NutrientGroup = NutrientLine & {
  items: (NutrientLine & { children: NutrientLine[] })[];
};

const TOP_LEVEL_NUTRIENTS = new Set([
  'Calories',
  'Carbohydrates',
  'Fat',
  'Protein',
  'Vitamins',
  'Minerals',
]);

const byOrder = (one: NutrientLine, other: NutrientLine) =>
  (one.nutrient.order || 9999) - (other.nutrient.order || 9999);

/** Turns the back end's flat list of nutrients into the groups that the card shows. */
export function setMacros(edges: readonly NutrientEdge[]): NutrientGroup[] {
  const lines = edges.flatMap(({ node: { value, nutrient } }) =>
    nutrient ? [{ nutrient, value: value ?? 0 }] : [],
  );
  const groups = new Map<string, NutrientGroup>();
  for (const line of lines) {
    const { id, name, parent } = line.nutrient;
    if (!parent && TOP_LEVEL_NUTRIENTS.has(name)) groups.set(id, { ...line, items: [] });
  }
  for (const line of lines) {
    const { id, parent } = line.nutrient;
    if (!parent || parent.parent) continue;
    const group = groups.get(parent.id) ?? { nutrient: parent, value: 0, items: [] };
    groups.set(parent.id, group);
    const children = lines.filter(({ nutrient }) => nutrient.parent?.id === id);
    if (line.value) group.items.push({ ...line, children });
  }
  return [...groups.values()]
    .filter(({ value, items }) => value || items.length > 0)
    .map(group => ({ ...group, items: group.items.sort(byOrder) }))
    .sort(byOrder);
}

/** All values are in grams, even when they are shown in another unit. */
const PER_GRAM: Record<string, number | undefined> = { mg: 1e3, mcg: 1e6, µg: 1e6 };

export function formatNutrient({ value, nutrient }: NutrientLine) {
  const unit = nutrient.preferredUnitOfMeasurement ?? '';
  const inUnit = value * (PER_GRAM[unit] ?? 1);
  const rounded = inUnit < 1 ? Math.round(inUnit * 10) / 10 : Math.round(inUnit);
  return `${rounded} ${unit}`.trim();
}

/** The share of the recommended amount for one day. */
export const getDailyFraction = ({ value, nutrient }: NutrientLine) =>
  nutrient.recommendedDailyValue ? value / nutrient.recommendedDailyValue : 1;
