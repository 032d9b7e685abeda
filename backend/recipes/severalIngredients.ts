import { gramsOf } from '../amounts/measures.ts';
import { areSeveralThings, foodIn, isOneThing, tellsSortOf } from '../foods/whichFood.ts';
import { unitNamed } from '../products/kitchenUnits.ts';
import { DONE, HOW } from './lineWords.ts';

/** What stands between two ingredients in one line. An amount follows. */
const BETWEEN =
  /\s*(?:[,;•·]|,? ?\b(?:and|plus)\b)\s+(?=\p{N}|(?:an? )?(?:pinch|handful|dash|knob)\b)|(?<=\p{L}{2}) (?=\p{N})/giu;

/** "2 eggs 1 cup milk" stood in two columns, unlike "2 cups broth or 1 cup wine". */
const isColumn = (before: string) =>
  /^\p{N}/u.test(before) &&
  !/ (?:about|and|at|for|from|in|into|of|or|per|plus|to|with)$/i.test(before);

/** "1 lemon, 2 tsp juice" */
const PART = /^\S+ (?:\w+ )?(?:juice|peel|rind|zest)$/i;

/** "Garlic, 3 cloves" and "celery, 2 ribs" aren't about spices and meat, too. */
function isAmountOf(food: string, text: string) {
  const [, word = ''] = text.match(/^\p{N}[\p{N} /–-]*(\p{L}+)(?:,|$)/u) ?? [];
  const unit = unitNamed(word);
  return unit !== undefined && gramsOf(food, unit) !== undefined;
}

/** Longer texts are no lists, and would take too long. */
const LONGEST_LIST = 500;
const MOST_IN_LINE = 20;

const isOpen = (text: string) => text.lastIndexOf('(') > text.lastIndexOf(')');

/** "1 tsp each garlic powder, onion powder" */
const AMOUNT_OF_EACH = /^((?:\p{N}|an? )[^,()]{0,30}?) each( of)?:? (?=\p{L})/iu;
const AND = /(,? and |,? & |, )/i;
const PREPARED = new RegExp(`^(?:(?:${HOW}) )*(?:${DONE}) `, 'i');

/** "Diced carrots and celery" are both diced, but "melted butter and oil" aren't both melted. */
function preparedLike(first: string, next: string) {
  const [preparation = ''] = first.match(PREPARED) ?? [];
  const [shelf, other] = [first, next].map(food => foodIn(food)?.section.subcategory);
  return shelf === other && !PREPARED.test(next) ? preparation + next : next;
}

/**
 * Writes the amount in front of each food of a list. Foods that share a word stay together:
 * "red and green peppers".
 */
function eachWithAmount(line: string) {
  const [start, amount, of = ''] = line.match(AMOUNT_OF_EACH) ?? [];
  if (!start || foodIn(amount)) return undefined;
  const list = line.slice(start.length);
  const [first, ...others] = list.split(AND);
  if (!foodIn(first) || foodIn(list) !== foodIn(first)) return undefined;
  const foods = [first];
  for (let place = 0; place < others.length; place += 2) {
    const [sign, next] = others.slice(place);
    // "Parsley and mint, finely chopped"
    if (isOpen(foods[foods.length - 1]) || !foodIn(next)) foods[foods.length - 1] += sign + next;
    else foods.push(preparedLike(first, next));
  }
  return foods.length > 1 ? foods.map(food => `${amount}${of} ${food}`) : undefined;
}

/** "A pinch of salt and pepper" is one of each, and "Garnish: dill and lemon" are both for that. */
const SAID_BEFORE_ALL =
  /^(?:[^:]{1,40}: )?(?:(?:an?|some|few|good|generous|big|large|small| )*(?:pinch|dash|splash|drizzle|sprinkle|grind)(?:e?s)? (?:of )?)?/i;
/** "1/2 tsp salt and pepper" is as much of each, unlike "1 cup peas and carrots". */
const SPOONS = /^\p{N}[\p{N} /.]{0,8}(?:tsp|tbsp|(?:tea|table)spoon)s?\.? (?:of )?/iu;
/** What is said at the end, or in brackets, is said of all: "salt and pepper to taste". */
const SAID_OF_ALL =
  /(?: ?\(| [-–—]|,? (?:as|at|for|from|if|in|on|optional|or|plus|to|with)\b|[.*]*$).*/i;
/** "Half a lemon, juice only", "egg whites and yolks" */
const PART_ALONE = /^(?:juice|peel|rind|white|yolk|zest)s?\b/i;
const LISTED = /(, (?:and |& )?| and | & |, ?& ?)/i;

const capitalizedLike = (line: string, text: string) =>
  /^\p{Lu}/u.test(line) ? text.replace(/^\p{Ll}/u, letter => letter.toUpperCase()) : text;

/**
 * Returns the foods of a line that tells no amount, or spoons of spices: "salt and pepper to taste",
 * "lettuce, tomato and onion, for serving".
 */
function eachAlike(line: string) {
  const [spoons] = line.match(SPOONS) ?? [];
  const [amount = ''] = spoons ? [spoons] : (line.match(SAID_BEFORE_ALL) ?? []);
  const [remark = ''] = line.match(SAID_OF_ALL) ?? [];
  const list = line.slice(amount.length, line.length - remark.length);
  if (/\p{N}/u.test(line.slice(amount.length)) || !LISTED.test(list) || isOneThing(list))
    return undefined;
  const parts = list.split(LISTED);
  const names = parts.filter((_, place) => place % 2 === 0);
  const count = names.findIndex(name => !foodIn(name));
  // "Parsley and chives, finely chopped"
  const foods = count < 0 ? names : names.slice(0, count);
  const behind = parts.slice(2 * foods.length - 1).join('') + remark;
  if (!areSeveralThings(foods) || tellsSortOf(foods[0], foods[1])) return undefined;
  if (foods.some(food => PART_ALONE.test(food))) return undefined;
  if (spoons && !foods.every(food => foodIn(food)?.section.subcategory === 'Spices')) {
    return undefined;
  }
  return foods.map(food => capitalizedLike(line, amount + food + behind));
}

/**
 * Returns the ingredients in a line, which mostly contains one: "200 g flour, 2 eggs, 300 ml milk".
 * In "2 tbsp oil, 1 for frying" and "1 chicken, 2 kg", the second amount is about the same food.
 */
export function eachIngredient(line: string) {
  const listed = line.length > LONGEST_LIST ? undefined : (eachWithAmount(line) ?? eachAlike(line));
  if (listed) return listed;
  const between = line.length > LONGEST_LIST ? [] : [...line.matchAll(BETWEEN)];
  const places = between.slice(0, MOST_IN_LINE).map(({ 0: sign, index }) => ({
    end: index,
    next: index + sign.length,
  }));
  const ingredients: string[] = [];
  let start = 0;
  for (const [place, { end, next }] of places.entries()) {
    const before = line.slice(start, end);
    const behind = line.slice(next, places[place + 1]?.end);
    if (isOpen(before) || PART.test(behind) || (end + 1 === next && !isColumn(before))) continue;
    const food = foodIn(before);
    const other = food && foodIn(behind);
    if (!other || other === food || isAmountOf(food.name, behind)) continue;
    ingredients.push(before);
    start = next;
  }
  return [...ingredients, line.slice(start)];
}
