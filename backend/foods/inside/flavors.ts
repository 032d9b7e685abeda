import { FOODS, type Food, foodWithName } from './catalog.ts';
import { listOf, sectionsOf } from './textFiles.ts';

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

/** The groups of foods and, behind a slash, of shelves. */
const groups = new Map(
  sectionsOf('titles.txt').flatMap(({ heading, lines }) =>
    lines.flatMap(listOf).map(name => [name, heading as Group] as const),
  ),
);

/** What isn't listed can be a kind of what is: steak seasoning is a seasoning, and no spice. */
const listedGroup = ({ name, countsAs }: Food): Group | undefined =>
  groups.get(name) ??
  countsAs
    .flatMap(broader => foodWithName(broader) ?? [])
    .map(listedGroup)
    .find(group => group && HEIGHTS[group] > HEIGHTS.ingredients);

const groupOf = (food: Food): Group =>
  listedGroup(food) ?? groups.get(`/${food.section.subcategory}`) ?? 'ingredients';

const heights = new Map(FOODS.map(food => [food, HEIGHTS[groupOf(food)]]));
const heightOf = (food: Food) => heights.get(food) ?? HEIGHTS.ingredients;

export const isSweetTaste = (food: Food) => groupOf(food) === 'sweet tastes';
export const isSavoryTaste = (food: Food) => groupOf(food) === 'savory tastes';
export const isTaste = (food: Food) => heightOf(food) === HEIGHTS['savory tastes'];
export const comesInTastes = (food: Food) => heightOf(food) > HEIGHTS.ingredients;

/** Returns whether no other product tastes of this one or is made for it. */
export const isReady = (food: Food) => groupOf(food) === 'snacks, drinks and ready meals';

/**
 * Returns whether a food can taste of another one or be made for it, but not the other way round.
 */
export const isHigher = (food: Food, other: Food) => heightOf(food) > heightOf(other);

/** Returns the highest of some foods. Of several equally high ones, it is the last. */
export const highestOf = (foods: readonly Food[]): Food | undefined =>
  foods.reduce<Food | undefined>(
    (highest, food) => (highest && isHigher(highest, food) ? highest : food),
    undefined,
  );

const [SWEET_PRODUCTS, NEVER_THEIR_TASTE] = sectionsOf('noTastes.txt').map(
  ({ lines }) => new Set(lines.flatMap(listOf)),
);

const isIn = (group: ReadonlySet<string>, { name, section }: Food) =>
  group.has(name) || group.has(`/${section.subcategory}`);

/**
 * Returns whether a product mostly tastes of sweets, fruit or cakes: "Halo Top Peanut Butter Cup".
 */
export const isSweetProduct = (food: Food) => isIn(SWEET_PRODUCTS, food);

/** Returns whether a product can taste of another food: yogurt tastes of honey, but not of fish. */
export const canTasteOf = (product: Food, other: Food) =>
  !isIn(SWEET_PRODUCTS, product) || !isIn(NEVER_THEIR_TASTE, other);
