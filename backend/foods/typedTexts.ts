import type { Food } from './catalog.ts';
import { isHigher } from './flavors.ts';
import { phrasesOf } from './phrases.ts';
import { foodOfProduct } from './productTitles.ts';
import { foodIn } from './recogniser.ts';
import { wordsMeantBy } from './spelling.ts';
import { writtenWordsOf } from './words.ts';

const withoutMistakes = (text: string) => writtenWordsOf(text).flatMap(wordsMeantBy).join(' ');

/**
 * Returns the food that a note on a shopping list means. Most read like a line of a recipe, others
 * like the title of a product: "naan garlic", "wine white cheap".
 */
export function foodOfNote(text: string): Food | undefined {
  const food = foodIn(text);
  // "Milk & cookies" are two foods.
  if (food && phrasesOf(text).length > 1) return food;
  const product = foodOfProduct(withoutMistakes(text));
  if (!product?.isSure) return food;
  return !food || isHigher(product.food, food) ? product.food : food;
}
