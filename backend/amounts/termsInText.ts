import { foodIn, WORDS_OF_FOODS, withBroader, wordsOf } from '../foods/whichFood.ts';
import { kitchenUnit, unitNamed } from '../products/kitchenUnits.ts';
import { withPlainNumbers } from './numbers.ts';
import { SIZE } from './sizeWords.ts';
import { type Terms, termsAtStart } from './terms.ts';

// People tell an amount in front of a food, behind it, or both: "2 lb beef", "beef 2 lb", "400 g tomatoes x 2".

/** Finds the whole food behind a part of it: "juice of 2 limes" is about limes. */
const PART_OF =
  /^(?:the )?((?:(?:finely |freshly )?(?:grated |squeezed )?(?:juice|zest|rind|peel|seeds|flesh|pulp|leaves|whites?|yolks?)(?:,? and | & |\/)?)+)(?: of| from)? (?=an? |half|one|two|\d)/i;

/** What may come before an amount behind a food: "eggs - 12", "penne (500 g)". */
const BEFORE_AMOUNT =
  /(?<=[^\s\d,;:(–-])[\s,;:(–-]+(?=~?\d|× ?\d|x ?\d|(?:an?|one|two|three|four|half|dozen)\b)/gi;

/** The number behind such a word is no amount of the food: "cut into 8 pieces", "flour type 550". */
const NO_AMOUNT_FOLLOWS =
  /(?:&|\b(?:about|and|as|at|by|each|every|for|from|in|into|least|makes|of|or|per|plus|serves|to|with|no|notes?|number|phase|size|stage|step|type|omega|vitamin \w))\.?$/i;

const isOpen = (text: string) => text.lastIndexOf('(') > text.lastIndexOf(')');

/** Splits "2 inch piece (grated)" and "(2), beaten". */
const WITH_REMARK = /^([\s,;:(–-]*[^,()]+)\)?( ?[,(].*| plus .*)$/i;

/** "Onions – 4 large" */
const IS_SIZE = new RegExp(`^(?:${SIZE})$`, 'i');

/** "80/20", "2%" */
const SHARE_OF_FAT = /^\d\d\/\d{1,2}$|^\d+ ?%$/;

/** "Salmon 2 fillets" are salmon, and "beef 2 lb lean" is beef, but "milk 2 eggs" isn't milk. */
function belongsTo(food: string, word: string) {
  if (SHARE_OF_FAT.test(word)) return true;
  const [known, other, sort] = [food, word, `${food} ${word}`].map(foodIn);
  const isSort = known && sort && withBroader(sort).includes(known);
  const isOfFood = wordsOf(word).length === 1 && WORDS_OF_FOODS.has(wordsOf(word)[0]);
  return Boolean(isSort) && isOfFood && (!other || other === sort);
}

/** Reads an amount if nothing else is written there. The rest is the food in front of it. */
function amountBehind(food: string, { told, notes }: Terms, written: string): Terms | undefined {
  const text = written
    .replace(/[\s()]+/g, ' ')
    .replace(/^[\s,;:–-]+|[\s,;:–-]+$/g, '')
    // "15 oz (2)"
    .replace(/(?<=[a-wyz]) ?(\d+)$/i, ' x $1');
  const isFirst = !told.count && !told.measure;
  const more = termsAtStart(withPlainNumbers(text), told, isFirst ? 'end' : 'remark');
  if (more.told === told) return undefined;
  const isSize = IS_SIZE.test(more.rest);
  if (more.rest && !isSize && !(isFirst && belongsTo(food, more.rest))) return undefined;
  const isRemark = /^ ?\(/.test(written) || (!isFirst && written.startsWith(','));
  const ofAmount = isRemark ? [text] : [...more.notes, ...(isSize ? [more.rest] : [])];
  return {
    told: more.told,
    notes: [...notes, ...ofAmount],
    rest: isSize ? food : `${food} ${more.rest}`.trim(),
  };
}

/** Longer texts are no names of foods, and would take too long. */
const LONGEST_NAME = 200;
const MOST_NUMBERS = 8;

/** Reads an amount behind the food. The rest is the food with the remarks that follow the amount. */
function withTermsBehind(terms: Terms): Terms {
  const { rest: text } = terms;
  const places = [...text.slice(0, LONGEST_NAME).matchAll(BEFORE_AMOUNT)].slice(0, MOST_NUMBERS);
  for (const { index } of places) {
    const food = text.slice(0, index);
    if (isOpen(food) || NO_AMOUNT_FOLLOWS.test(food)) continue;
    const behind = text.slice(index);
    const all = amountBehind(food, terms, behind);
    if (all) return all;
    const [, amount, remark] = behind.match(WITH_REMARK) ?? [];
    const some = amount && amountBehind(food, terms, amount);
    if (some) return { ...some, rest: some.rest + remark };
  }
  return terms;
}

/** People say "a gallon" and "a pound", but nobody buys a cup or an ounce. */
const LEAST_SOLD_IN_GRAMS_OR_ML = 450;

/** Reads a unit without a number behind the food: "whole milk gallon". */
function withBareMeasure(terms: Terms): Terms {
  const { told, rest: text } = terms;
  const [, food, word] = text.match(/^(.+) ([a-z]{3,})$/i) ?? [];
  const unit = word && unitNamed(word);
  const isSold = unit && (kitchenUnit(unit)?.gramsOrMl ?? 0) > LEAST_SOLD_IN_GRAMS_OR_ML;
  if (told.count || told.measure || !isSold) return terms;
  return { ...terms, told: { measure: { quantity: 1, unit }, isMeasured: true }, rest: food };
}

type TextTerms = Terms & {
  /** The part of the food that is used, such as the juice of lemons. */
  part?: string;
};

/** Reads everything that a text tells of its amount, except for remarks. The rest is the food with its remarks. */
export function termsInText(written: string): TextTerms {
  const text = withPlainNumbers(written);
  const [partOf = '', part] = text.match(PART_OF) ?? [];
  const whole = text.slice(partOf.length);
  const plain = withPlainNumbers(partOf ? whole.replace(/^an? /i, '1 ') : whole);
  const terms = withBareMeasure(withTermsBehind(termsAtStart(plain)));
  // "Juice 1 l"
  return part && !terms.rest
    ? withTermsBehind({ told: {}, notes: [], rest: text })
    : { part, ...terms };
}
