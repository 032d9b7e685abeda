import type { Food } from './catalog.ts';
import { linesOf } from './textFiles.ts';

/** The groups of `titles.txt`, whose beginning explains them, with their height. */
const HEIGHTS = {
  'snacks, drinks and ready meals': 3,
  'for cooking': 3,
  dishes: 2,
  'other foods': 1,
  'sweet tastes': 0,
  'savory tastes': 0,
};
type Group = keyof typeof HEIGHTS;

/** The groups of foods and, in brackets, of shelves. */
const groups = new Map(
  linesOf('titles.txt').flatMap(line => {
    const [group, names] = line.split(': ');
    return names.split(', ').map(name => [name, group as Group] as const);
  }),
);

const groupOf = ({ name, section }: Food) =>
  groups.get(name) ?? groups.get(`[${section.subcategory}]`) ?? 'other foods';

const heightOf = (food: Food) => HEIGHTS[groupOf(food)];

export const isSweetTaste = (food: Food) => groupOf(food) === 'sweet tastes';
export const isTaste = (food: Food) => heightOf(food) === 0;
export const comesInTastes = (food: Food) => heightOf(food) > HEIGHTS['other foods'];
/** Returns whether no other product tastes of this one. */
export const isReady = (food: Food) => groupOf(food) === 'snacks, drinks and ready meals';

/** Returns the food that a product is, among all that its title names. */
export const productAmong = (named: readonly Food[]) =>
  named.reduce((product, food) => (heightOf(food) >= heightOf(product) ? food : product));
