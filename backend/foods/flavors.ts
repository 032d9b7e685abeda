import { type Food, foodWithName } from './catalog.ts';
import { listOf, sectionsOf } from './textFiles.ts';
import { wordsOf } from './words.ts';

/** The groups of `titles.txt`, whose beginning explains them, with their height. */
const HEIGHTS = {
  'snacks, drinks and ready meals': 3,
  'made for dishes': 3,
  dishes: 2,
  ingredients: 1,
  'sweet tastes': 0,
  'savory tastes': 0,
};
type Group = keyof typeof HEIGHTS;

const sections = new Map(sectionsOf('titles.txt').map(({ heading, lines }) => [heading, lines]));

/** The groups of foods and, behind a slash, of shelves. */
const groups = new Map(
  Object.keys(HEIGHTS).flatMap(group =>
    (sections.get(group) ?? []).flatMap(listOf).map(name => [name, group as Group] as const),
  ),
);

const groupOf = ({ name, section }: Food) =>
  groups.get(name) ?? groups.get(`/${section.subcategory}`) ?? 'ingredients';

const heightOf = (food: Food) => HEIGHTS[groupOf(food)];

export const isSweetTaste = (food: Food) => groupOf(food) === 'sweet tastes';
export const isSavoryTaste = (food: Food) => groupOf(food) === 'savory tastes';
export const isTaste = (food: Food) => heightOf(food) === HEIGHTS['savory tastes'];
export const comesInTastes = (food: Food) => heightOf(food) > HEIGHTS.ingredients;

/** Returns whether no other product tastes of this one or is made for it. */
export const isReady = (food: Food) => groupOf(food) === 'snacks, drinks and ready meals';

/** Returns whether a food can taste of another one or be made for it, but not the other way round. */
export const isHigher = (food: Food, other: Food) => heightOf(food) > heightOf(other);

const onlyAlone = new Set(sections.get('only alone')?.flatMap(listOf));

/** Returns whether a food is only meant if no unknown words stand in front of its name. */
export const isOnlyMeantAlone = ({ name }: Food) => onlyAlone.has(name);

/** What the last word of a title tells if it belongs to no name of a food. */
export const LAST_WORDS: ReadonlyMap<string, Food | undefined> = new Map(
  sections.get('last words')?.flatMap(line => {
    const [food, words] = line.split(': ');
    return listOf(words).map(word => [word, foodWithName(food)] as const);
  }),
);

const otherProducts = new Set(sections.get('other products')?.flatMap(wordsOf));

/** Returns whether a word behind a food makes another product of it: "chocolate mousse". */
export const makesOtherProduct = (word: string) => otherProducts.has(word);
