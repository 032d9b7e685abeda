import { createHash } from 'node:crypto';
import { readdirSync } from 'node:fs';
import { all, run, transaction } from '../core/database/database.ts';
import { databaseStep } from '../core/database/databaseUpdates.ts';
import { sql } from '../core/database/sql.ts';
import { FOODS, type Food, foodOfProduct, foodWithName } from '../foods/whichFood.ts';
import { readyPicture, shelfPicture } from './readyPictures.ts';

/** Returns the name of a food's picture: "jalapeños" becomes "jalapenos". */
export const fileNameOf = (food: string) =>
  food
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .replace(/[^a-z]+/g, '-');

const FOLDER = new URL('../static/foods/', import.meta.url);
const DRAWN = new Set(readdirSync(FOLDER));

/** Foods that are neither a kind of another food nor made of it, but look like it in the shop. */
const LOOKS_LIKE: Record<string, string> = {
  'candied peel': 'dried fruit',
  longans: 'lychees',
  pepperoncini: 'pickled jalapeños',
  poppadoms: 'tortillas',
  rambutan: 'lychees',
  'rice crispy treats': 'crisp rice cereal',
  'rice paper': 'phyllo dough',
  seitan: 'meat substitutes',
  'shirataki noodles': 'rice noodles',
  'soy nuts': 'roasted chickpeas',
  'tiger nuts': 'roasted chickpeas',
  umeboshi: 'plums',
  'wonton wrappers': 'phyllo dough',
};

/** Returns the food's own picture, or that of a food that it looks like, is a kind of or is made of. */
function ownPicture({ name, countsAs, madeOf }: Food): string | undefined {
  const file = `${fileNameOf(name)}.webp`;
  if (DRAWN.has(file)) return `foods/${file}`;
  const others = [LOOKS_LIKE[name] ?? [], countsAs, madeOf].flat();
  const pictures = others.map(other => foodWithName(other)).map(food => food && ownPicture(food));
  return readyPicture(name) ?? pictures.find(Boolean);
}

type Sort = [food: string, words: RegExp, drawing: string];

/** Dried herbs are sold in jars. */
const DRIED_HERBS = ['basil', 'dill', 'oregano', 'parsley', 'rosemary', 'sage', 'thyme'].map(
  (herb): Sort => [herb, /\bdried\b/i, 'mixed herbs'],
);

/** Sorts of a food that look different in the shop. */
const SORTS: Sort[] = [
  ['apples', /\b(green|granny smith)\b/i, 'green apples'],
  ['bell peppers', /\bred\b/i, 'red peppers'],
  ['bell peppers', /\bgreen\b/i, 'green peppers'],
  ['bell peppers', /\byellow\b/i, 'yellow peppers'],
  ['bell peppers', /\borange\b/i, 'orange peppers'],
  ...DRIED_HERBS,
  ['salmon', /\bcanned\b/i, 'canned salmon'],
  ['milk', /\b((reduced|low|non)[- ]?fat|fat[- ]free|skim|[12] ?%)/i, 'reduced fat milk'],
  ['yogurt', /\bstrawberry\b/i, 'strawberry yogurt'],
];

export function pictureOfSort(title: string, foodName: string) {
  const sort = SORTS.find(([food, words]) => food === foodName && words.test(title));
  return sort && `foods/${fileNameOf(sort[2])}.webp`;
}

export const pictureOf = (food: Food) => ownPicture(food) ?? shelfPicture(food.section.subcategory);

/** Selects products that show no photo, but a drawing of their food. */
export const IS_DRAWN = sql`(largeImageFile LIKE 'emoji/%' OR largeImageFile LIKE 'foods/%')`;

type Pictured = { id: number; productName: string; food: string; picture: string | null };

/**
 * Gives the products that come with the application a picture of their food, unless they have a
 * photo.
 */
export function showFoods() {
  const products = all<Pictured>`
    SELECT products.id, productName, name AS food, largeImageFile AS picture FROM products
    JOIN coreIngredients ON coreIngredients.id = coreIngredientId
    WHERE publishedById IS NULL AND NOT isLookedUp
      AND (largeImageFile IS NULL OR ${IS_DRAWN})`;
  transaction(() => {
    for (const { id, productName, food, picture } of products) {
      // Products can be more specific than their food: cherry tomatoes are sold as tomatoes but
      // look different.
      const shown = foodOfProduct(productName)?.food ?? foodWithName(food);
      const drawn = shown && (pictureOfSort(productName, shown.name) ?? pictureOf(shown));
      if (drawn && drawn !== picture) {
        run`UPDATE products SET largeImageFile = ${drawn} WHERE id = ${id}`;
      }
    }
  });
}

/** Runs at every start, so that older databases get new pictures. */
export function updateFoodPictures() {
  const shown = [...FOODS.map(pictureOf), ...SORTS];
  const pictures = createHash('sha256').update(shown.join()).digest('hex');
  databaseStep(`foods look as in ${pictures.slice(0, 12)}`, showFoods);
}
