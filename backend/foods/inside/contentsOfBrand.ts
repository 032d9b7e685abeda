import { type Brand, brandIn } from './brands.ts';
import { type Food, foodWithName, WORDS_OF_FOODS, withBroader } from './catalog.ts';
import { absentIn } from './claims.ts';
import { allIn, SALTED } from './contents.ts';
import { foodsNamedIn } from './foodAtPhraseEnd.ts';
import { contentsToldBy } from './tellingWords.ts';
import { plainText, wordsOf } from './words.ts';

/** Returns what is in the food for which a brand stands, if its name tells it. */
function contentsOfOwnFood(brand: Brand, name: string[], food?: Food) {
  // "Jimmy Dean Sausage", unlike the names of makers
  const isTelling =
    brand.isOnlyThis || name.some(word => WORDS_OF_FOODS.has(word) && foodWithName([word]));
  // Mission makes tortillas, but no wheat is in its corn tortillas.
  const isMoreExact = food && brand.food && withBroader(food).includes(brand.food);
  return brand.food && isTelling && !isMoreExact ? allIn(brand.food) : [];
}

/**
 * Returns what is in the other foods of a maker if a title names none: Bega mostly makes cheese,
 * but "Bega Crunchy" is peanut butter.
 */
function contentsOfOtherFoods(brand: Brand, beside: string[], food?: Food) {
  const isUnnamed =
    food &&
    brand.food === food &&
    foodsNamedIn(beside).length === 0 &&
    // "Barilla No. 5"
    beside.some(word => /^\p{L}{3}/u.test(word)) &&
    !beside.some(word => SALTED.has(word));
  return isUnnamed ? (brand.range ?? []).flatMap(other => foodWithName(other)?.contains ?? []) : [];
}

/**
 * Returns a text without its brand, and what the brand tells: M&M's are candy, and what Daiya makes
 * contains no milk. "Hershey's" tells nothing, because it makes several foods.
 */
export function withoutBrand(text: string, food?: Food) {
  const { brand = {}, rest } = brandIn(text);
  if (rest === plainText(text)) return { rest: text, contained: [], denied: [] };
  const beside = wordsOf(rest);
  const name = wordsOf(text).filter(word => !beside.includes(word));
  return {
    rest,
    contained: [
      ...contentsToldBy(name),
      ...contentsOfOtherFoods(brand, beside, food),
      ...contentsOfOwnFood(brand, name, food),
    ],
    denied: absentIn(name),
  };
}
