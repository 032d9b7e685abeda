import { memoize } from '../../core/memoize.ts';
import type { Allergen } from '../../schema/words.ts';
import { listOf, sectionsOf } from './textFiles.ts';
import { CONNECTIVES, nameOf, wordsOf } from './words.ts';

/**
 * What people avoid: an allergen, meat, or something else that comes from animals, such as honey.
 */
export type Content = Allergen | 'Meat' | 'Animal';

export type Food = {
  /** The name that users see. */
  name: string;
  otherNames: string[];
  /** Brands whose names are used for the food. */
  brands: string[];
  /** The more general foods that it is a kind of: red onions are onions. */
  countsAs: string[];
  /** The foods that it is made of but can't replace: sun-dried tomatoes. */
  madeOf: string[];
  contains: Content[];
  /** What only some makers add to it. */
  mayContain: Content[];
  /** The category in which shops sell it. */
  section: { category: string; subcategory: string };
};

/** Reads one line of `catalog.txt`, whose beginning explains the signs. */
function foodOf(line: string, section: Food['section']): Food {
  const [names, contents] = line.split(' : ');
  const [own, ...relations] = names.split(/ (?=[<~] )/);
  const related = (sign: string) =>
    listOf(relations.find(relation => relation.startsWith(sign))?.slice(1));
  const [name, ...otherNames] = listOf(own);
  const [possible, sure] = [true, false].map(isPossible =>
    listOf(contents).filter(content => content.endsWith('?') === isPossible),
  );
  return {
    name,
    otherNames,
    brands: [],
    countsAs: related('<'),
    madeOf: related('~'),
    contains: sure as Content[],
    mayContain: possible.map(content => content.slice(0, -1) as Content),
    section,
  };
}

function readCatalog() {
  const foods = sectionsOf('catalog.txt').flatMap(({ heading, lines }) => {
    const [category, subcategory] = heading.split(' / ');
    return lines.map(line => foodOf(line, { category, subcategory }));
  });
  const groups = new Map(sectionsOf('brands.txt').map(({ heading, lines }) => [heading, lines]));
  for (const group of ['brands of one food', 'brands known for a food']) {
    for (const line of groups.get(group) ?? []) {
      const [name, brands] = line.split(': ');
      foods.find(food => food.name === name)?.brands.push(...listOf(brands));
    }
  }
  for (const line of groups.get('makers of several foods') ?? []) {
    const [brands, range] = line.split(': ');
    const [usual] = range.split(', ');
    foods.find(({ name }) => name === usual)?.brands.push(...listOf(brands));
  }
  return foods;
}

export const FOODS: readonly Food[] = readCatalog();

/** Returns all names of a food. */
const namesOf = ({ name, otherNames, brands }: Food) => [name, ...otherNames, ...brands];

/** Every name of every food, the main one first. */
export const NAMES = FOODS.flatMap(food =>
  namesOf(food).map((name, place) => ({ food, isMain: place === 0, words: wordsOf(name) })),
);

/**
 * If no food has exactly this name, it is compared without spaces: "bread crumbs" are breadcrumbs.
 */
const keysOf = (words: readonly string[]) => {
  const name = nameOf(words);
  return [name.join(' '), name.join('')];
};

/**
 * If two foods have the same name, it means the food whose main name it is, or else the first one.
 */
const byName = new Map<string, Food>();
const keys = NAMES.map(({ food, isMain, words }) => ({ food, isMain, keys: keysOf(words) }));
for (const place of [0, 1]) {
  for (const { food, keys: its } of [...keys.filter(({ isMain }) => isMain), ...keys]) {
    if (!byName.has(its[place])) byName.set(its[place], food);
  }
}

function foodWithWords(words: readonly string[]) {
  const [exact, joined] = keysOf(words);
  return byName.get(exact) ?? byName.get(joined);
}

/** A full pantry asks for the same names thousands of times. */
const foodWithText = memoize((name: string) => foodWithWords(wordsOf(name)) ?? null);

/** Returns the food that has exactly this name, in the singular or the plural. */
export const foodWithName = (name: readonly string[] | string) =>
  typeof name === 'string' ? (foodWithText(name) ?? undefined) : foodWithWords(name);

function countOf(words: readonly string[]) {
  const counts = new Map<string, number>();
  for (const word of words) counts.set(word, (counts.get(word) ?? 0) + 1);
  return counts;
}

/** Returns a food, followed by its related ones and those that are related to them. */
const withRelated = (food: Food, relatedTo: (food: Food) => string[]): Food[] => [
  food,
  ...relatedTo(food).flatMap(name => {
    const related = foodWithName(name);
    return related ? withRelated(related, relatedTo) : [];
  }),
];

/**
 * Returns a food, followed by those that it is a kind of: burrata is mozzarella, which is cheese.
 */
export const withKinds = (food: Food) => withRelated(food, ({ countsAs }) => countsAs);

/** Returns a food, followed by those that it is a kind of or is made of. */
export const withBroader = (food: Food) =>
  withRelated(food, ({ countsAs, madeOf }) => [...countsAs, ...madeOf]);

const mayHoldMeat = ({ contains, mayContain }: Food) =>
  contains.includes('Meat') || mayContain.includes('Meat');

/**
 * Returns the names of some foods and of everything that is a kind of them or is made of them.
 * Whoever doesn't want mushrooms doesn't want shiitakes, and sesame is in tahini.
 */
export function withAllMadeOf(names: readonly string[]) {
  const known = new Set(names.map(name => foodWithName(name)?.name));
  const others = FOODS.filter(food => {
    const avoided = withBroader(food).filter(({ name }) => known.has(name));
    // Vegetable bouillon is bouillon, which is made of beef, but there is no meat in it.
    return avoided.some(({ contains }) => !contains.includes('Meat') || mayHoldMeat(food));
  });
  return [...new Set([...names, ...others.map(({ name }) => name)])];
}

/** Every word in the names of foods, with the number of names that contain it. */
export const WORDS_OF_NAMES: ReadonlyMap<string, number> = countOf(
  NAMES.flatMap(({ words }) => words),
);

/** Every word that tells a food by itself, unlike the "orchard" in a brand. */
export const WORDS_OF_FOODS: ReadonlySet<string> = new Set(
  FOODS.flatMap(({ name, otherNames }) => [name, ...otherNames]).flatMap(wordsOf),
);

/** The number of words in the longest name. */
export const LONGEST_NAME = Math.max(...NAMES.map(({ words }) => words.length));

/**
 * Returns whether the words from this place on belong to a longer name of a food: hot dogs aren't
 * for dogs, and mission figs aren't made by Mission.
 */
export function isWithinName(words: readonly string[], place: number, count = 1) {
  for (let start = Math.max(0, place - LONGEST_NAME); start <= place; start++) {
    for (let end = Math.max(place, start + 1) + count; end <= start + LONGEST_NAME; end++) {
      if (end <= words.length && foodWithName(words.slice(start, end))) return true;
    }
  }
  return false;
}

/**
 * Names that a single letter or a connective would split, with their words: "Special
 * K", "cream of tartar".
 */
export const NAMES_TO_JOIN: ReadonlyMap<string, readonly string[]> = new Map(
  NAMES.filter(
    ({ words }) =>
      words.length > 1 &&
      (words.some(word => CONNECTIVES.has(word)) || (words.length === 2 && words[1].length === 1)),
  ).map(({ words }) => [nameOf(words).join(''), words]),
);
