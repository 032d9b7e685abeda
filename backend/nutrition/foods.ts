import { readFileSync } from 'node:fs';
import { foodWithName } from '../foods/whichFood.ts';
import { CONTAINERS, kitchenUnit, type RecipeUnit } from '../products/kitchenUnits.ts';
import type { Amounts, NutrientName } from './nutrients.ts';

/**
 * The weight in grams of a cup, a can, one piece or one serving. "Drained" is the part of a can's
 * weight that isn't liquid, and "edible" the part of a food's weight that isn't bone or shell.
 */
type Measures = Partial<Record<RecipeUnit | 'piece' | 'serving' | 'drained' | 'edible', number>> & {
  [counted: string]: number | undefined;
};

type Facts = { in100Grams: Amounts; measures: Measures };
type Food = Facts & { states: { written: RegExp[]; facts: Facts }[] };

const COLUMNS: NutrientName[] = [
  'Calories',
  'Carbohydrates',
  'Fiber',
  'Sugar',
  'Fat',
  'Saturated Fat',
  'Protein',
  'Sodium',
];

const MILLIGRAMS = 1000;

/** An example of a row: "rice    365    80   1.3 …   cup 185, can 400". */
const ROW = /^( *)(\S.*?)((?: +(?:-|[\d.]+)(?= |$)){8})(?: +(.+))?$/;

function factsIn(figures: string, measures = ''): Facts {
  const values = figures.trim().split(/ +/);
  const known = COLUMNS.flatMap((name, place) => {
    if (values[place] === '-') return [];
    const value = Number(values[place]);
    return [[name, name === 'Sodium' ? value / MILLIGRAMS : value]];
  });
  const weights = measures.split(', ').flatMap(measure => {
    const [, unit, grams] = measure.match(/^(.+) ([\d.]+)$/) ?? [];
    return unit ? [[unit, Number(grams)]] : [];
  });
  return { in100Grams: Object.fromEntries(known), measures: Object.fromEntries(weights) };
}

const isVolume = (unit: string) => kitchenUnit(unit)?.type === 'VOLUME';

/** Reads `foods.txt`, whose first lines explain its form. */
function readFoods() {
  const foods = new Map<string, Food>();
  let food: Food | undefined;
  for (const line of readFileSync(new URL('foods.txt', import.meta.url), 'utf8').split('\n')) {
    if (!line || line.startsWith('#')) continue;
    const [, indent, name, figures, measures] = line.match(ROW) ?? [];
    if (!name) throw new Error(`What does this say about a food? "${line}"`);
    const facts = factsIn(figures, measures);
    if (indent) {
      // No \b, because "2%" ends with a sign.
      const written = name.split(' ').map(word => new RegExp(`(?<!\\w)(${word})(?!\\w)`, 'i'));
      // Its package weighs the same, and so does a cup, unless a measure of its own tells it.
      const hasOwnVolume = Object.keys(facts.measures).some(isVolume);
      const alike = Object.entries(food?.measures ?? {}).filter(
        ([unit]) => CONTAINERS.has(unit) || (isVolume(unit) && !hasOwnVolume),
      );
      const measures = { ...Object.fromEntries(alike), ...facts.measures };
      food?.states.push({ written, facts: { ...facts, measures } });
    } else {
      food = { ...facts, states: [] };
      foods.set(name, food);
    }
  }
  return foods;
}

const FOODS = readFoods();

/**
 * Returns the nutrients and weights of a food, or those of the more general food: a Bosc pear is a
 * pear.
 */
function figuresOf(name: string): Food | undefined {
  const known = FOODS.get(name);
  if (known) return known;
  for (const broader of foodWithName(name)?.countsAs ?? []) {
    const figures = figuresOf(broader);
    if (figures) return figures;
  }
  return undefined;
}

/** "2 cups rice, cooked" is measured before it is cooked, unlike "2 cups cooked rice". */
const DONE_LATER = /,.*\b(cooked|crushed)\b/i;

/**
 * Returns the nutrients and weights of a food with this name in the catalog. The text of the
 * recipe's line tells its state: a cup of cooked rice weighs less than a cup of raw rice, and has a
 * third of the calories.
 */
export function factsOf(food: string, text = ''): Facts | undefined {
  const known = figuresOf(food);
  if (!known || known.states.length === 0) return known;
  const told = text.replace(DONE_LATER, ' ');
  return known.states.find(({ written }) => written.every(word => word.test(told)))?.facts ?? known;
}
