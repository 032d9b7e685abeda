import { run, scalar } from '../core/database/database.ts';

type Nutrient = {
  name: string;
  /** The unit that the nutrition card shows. Amounts are always stored in grams. */
  unit?: 'kcal' | 'g' | 'mg';
  /** The recommended amount for an adult per day, in grams or kcal. */
  daily?: number;
  color?: string;
  parent?: string;
};

/** The nutrients in the order of the nutrition card. */
const NUTRIENTS = [
  { name: 'Calories', unit: 'kcal', daily: 2000, color: '#F70044' },
  { name: 'Carbohydrates', unit: 'g', daily: 275, color: '#11CD86' },
  { name: 'Fiber', unit: 'g', daily: 28, parent: 'Carbohydrates' },
  { name: 'Sugar', unit: 'g', daily: 50, parent: 'Carbohydrates' },
  { name: 'Fat', unit: 'g', daily: 78, color: '#FCA019' },
  { name: 'Saturated Fat', unit: 'g', daily: 20, parent: 'Fat' },
  { name: 'Protein', unit: 'g', daily: 50, color: '#2A8DC0' },
  { name: 'Minerals', color: '#7D8BB5' },
  { name: 'Sodium', unit: 'mg', daily: 2.3, parent: 'Minerals' },
] as const satisfies Nutrient[];

/** "Minerals" is only a heading on the card, without an amount of its own. */
export type NutrientName = Exclude<(typeof NUTRIENTS)[number]['name'], 'Minerals'>;

/**
 * In grams, except for calories. An unknown nutrient is left out, because its amount may be large.
 */
export type Amounts = Partial<Record<NutrientName, number>>;

export const nutrientId = (name: string) =>
  scalar<number>`SELECT id FROM nutrients WHERE name = ${name}` as number;

/** Runs at every start, so that older databases get the nutrients of this version. */
export function updateNutrients() {
  for (const [place, nutrient] of NUTRIENTS.entries()) {
    const { name, unit, daily, color, parent }: Nutrient = nutrient;
    // The card takes 0 for a nutrient without a position.
    const position = place + 1;
    run`
      INSERT INTO nutrients (name, recommendedDailyValue, unitOfMeasurement,
        preferredUnitOfMeasurement, color, displayOrder, parentId)
      VALUES (${name}, ${daily}, ${unit === 'mg' ? 'g' : unit},
        ${unit}, ${color}, ${position}, ${parent && nutrientId(parent)})
      ON CONFLICT (name) DO UPDATE SET
        recommendedDailyValue = excluded.recommendedDailyValue,
        unitOfMeasurement = excluded.unitOfMeasurement,
        preferredUnitOfMeasurement = excluded.preferredUnitOfMeasurement,
        color = excluded.color, displayOrder = excluded.displayOrder, parentId = excluded.parentId`;
  }
}
