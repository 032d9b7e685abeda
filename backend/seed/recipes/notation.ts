import { CATALOG } from '../groceries.ts';
import { MEASURES } from '../measures.ts';
import { allergensIn, plantDietsOf } from './foodFacts.ts';
import type { RecipeUnit, SeedLine, SeedRecipe } from './types.ts';

/** What follows from the ingredients needn't be said: allergens, "Vegetarian", "Vegan". */
type WrittenRecipe = Omit<SeedRecipe, 'allergens' | 'sections'> & {
  /**
   * As cooks write it down:
   *
   *     # For the sauce                                  begins a section, where there are several
   *     - 1 1/2 cups cherry tomatoes, halved (optional)  an ingredient, with notes after the comma
   *     - 2 scallions = green onions                     one whose words don't end with a known food
   *     Fry the [tomatoes] for 5 minutes.                a step, and which ingredients it needs
   */
  text: string;
};

export function recipe({ text, diets, ...rest }: WrittenRecipe): SeedRecipe {
  const sections = text
    .trim()
    .split(/\n(?= *# )/)
    .map(sectionOf);
  const lines = sections.flatMap(section => section.lines);
  const foods = lines.map(([, , food]) => food);
  return {
    ...rest,
    diets: [...plantDietsOf(foods), ...diets],
    allergens: allergensIn(foods),
    sections: sections.map(({ steps, ...section }) => ({
      ...section,
      steps: steps.map(step => stepOf(step, lines)),
    })),
  };
}

function sectionOf(text: string) {
  const rows = text
    .split('\n')
    .map(row => row.trim())
    .filter(Boolean);
  return {
    heading: rows.find(row => row.startsWith('# '))?.slice(2),
    lines: rows.filter(row => row.startsWith('- ')).map(row => lineOf(row.slice(2))),
    steps: rows.filter(row => !/^[#-] /.test(row)),
  };
}

const UNITS: Record<string, RecipeUnit> = {
  tsp: 'teaspoon',
  tbsp: 'tablespoon',
  'fl oz': 'fluid ounce',
  oz: 'ounce',
  lb: 'pound',
  cup: 'cup',
  pinch: 'pinch',
  clove: 'clove',
  slice: 'slice',
  can: 'can',
  stalk: 'stalk',
  sprig: 'sprig',
  bunch: 'bunch',
  handful: 'handful',
  package: 'package',
};
const LINE = new RegExp(
  `^(?:([\\d/. ]+) )?(?:(${Object.keys(UNITS).join('|')})(?:s|es)? )?([^,(=]+)(?:, ([^(=]+))?( \\(optional\\))?(?: = (.+))?$`,
);

function lineOf(row: string): SeedLine {
  const [, amount, unitWord, name = '', notes, optional, saidFood] = row.match(LINE) ?? [];
  const words = name.trim();
  const food = saidFood ?? foodNamed(words);
  if (!food) throw new Error(`Which food is "${row}"?`);

  const quantity = amount ? numberOf(amount) : null;
  const unit = UNITS[unitWord] ?? null;
  const grams = quantity && gramsOf(food, unit);
  if (quantity && !grams) throw new Error(`What does "${row}" weigh?`);
  return [
    quantity,
    unit,
    food,
    {
      ...(words !== food && { words }),
      ...(notes && { notes: notes.trim() }),
      ...(optional && { optional: true }),
      ...(grams && { grams: Math.round(quantity * grams * 10) / 10 }),
    },
  ];
}

/** "1 1/2" is 1.5. */
const numberOf = (text: string) =>
  text.split(' ').reduce((sum, part) => {
    const [top, bottom = 1] = part.split('/').map(Number);
    return sum + top / bottom;
  }, 0);

const WEIGHTS: Partial<Record<RecipeUnit, number>> = { ounce: 28.35, pound: 453.6 };
const PER_CUP: Partial<Record<RecipeUnit, number>> = {
  cup: 1,
  'fluid ounce': 8,
  tablespoon: 16,
  teaspoon: 48,
};
const CUP_OF_WATER = 237;

function gramsOf(food: string, unit: RecipeUnit | null) {
  const measures = MEASURES[food] ?? {};
  const known = measures[unit ?? 'piece'] ?? (unit && WEIGHTS[unit]);
  const perCup = unit && PER_CUP[unit];
  if (known || !perCup) return known;
  const cups = Object.entries(PER_CUP).map(
    ([volume, count]) => (measures[volume as RecipeUnit] ?? 0) * count,
  );
  return (cups.find(Boolean) ?? CUP_OF_WATER) / perCup;
}

const FOODS = new Set(
  Object.values(CATALOG)
    .flatMap(subcategories => Object.values(subcategories))
    .flatMap(subcategory => ('kinds' in subcategory ? subcategory.kinds : []))
    .map(([name]) => name),
);

const pluralsOf = (name: string) => [
  name,
  `${name}s`,
  `${name}es`,
  name.replace(/y$/, 'ies'),
  name.replace(/f$/, 'ves'),
];

/** "yellow onion" is onions: the longest end of the words that names a food. */
function foodNamed(words: string) {
  const parts = words.toLowerCase().split(' ');
  return parts
    .flatMap((_, start) => pluralsOf(parts.slice(start).join(' ')))
    .find(name => FOODS.has(name));
}

function stepOf(step: string, lines: SeedLine[]) {
  const uses = [...step.matchAll(/\[(.+?)\]/g)].map(([, words]) => {
    const named = foodNamed(words);
    const line =
      lines.find(([, , food]) => food === named) ??
      lines.find(([, , food, more]) => `${more?.words} ${food}`.includes(words));
    if (!line) throw new Error(`"${step}" needs [${words}], which isn't among the ingredients`);
    return line[2];
  });
  return { text: step.replace(/[[\]]/g, ''), ...(uses.length && { uses: [...new Set(uses)] }) };
}
