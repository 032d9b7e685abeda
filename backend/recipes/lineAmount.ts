import { CONTAINERS, kitchenUnit, type RecipeUnit, unitNamed } from '../products/kitchenUnits.ts';
import { FULLNESS, SIZE } from './lineWords.ts';

// How much a line of an ingredient list asks for. People write it in many ways:
//   1-1/2 cups · 2 to 3 · 100g/3½oz · 1 tablespoon plus 1 teaspoon · 1 28-ounce can · 2 x 400g tins · a pinch of

type Amount = {
  quantity: number | null;
  unit: RecipeUnit | null;
  /** The weight of one unit or piece if the line contains it: "2 (14 oz) cans". */
  gramsEach: number | null;
  /** Words that describe the amount itself, such as "heaping". */
  notes: string[];
  /** The rest of the line after its amount. */
  rest: string;
};

const NUMBER = String.raw`(?:\d{1,4} \d{1,2}\/[1-9]\d?|\d{1,3}\/[1-9]\d?|\d{1,3},\d{3}|\d{1,6}(?:\.\d{1,20}|,\d{1,4})?)(?!\d)`;
const ABOUT =
  '(?:about|approximately|approx\\.?|around|roughly|ca\\.?|up to|at least|scant|generous|heap(?:ed|ing)|~) ?';
/** Of "2 to 3 cloves" the larger number is used, so that the user buys enough. */
const RANGE = `(?:${NUMBER}-?(?: ?[-–—] ?| to | or ))?(${NUMBER})`;
const AMOUNT = new RegExp(`^(?:${ABOUT})?${RANGE}`, 'i');

const WORDS_FOR_NUMBERS: Record<string, string> = {
  one: '1',
  two: '2',
  three: '3',
  four: '4',
  five: '5',
  six: '6',
  seven: '7',
  eight: '8',
  nine: '9',
  ten: '10',
  twelve: '12',
  half: '1/2',
  quarter: '1/4',
  dozen: '12',
};

/** "1 1/2" is 1.5. */
const numberOf = (text: string) =>
  text
    .replace(/^(\d{1,3}),(\d{3})$/, '$1$2')
    .split(' ')
    .reduce((sum, part) => {
      const [top, bottom = 1] = part.replace(',', '.').split('/').map(Number);
      return sum + top / bottom;
    }, 0);

const SEVERAL_CONTAINERS =
  /^(\d{1,2}) ?[-–—] ?(?=[\d.]{1,5}[ -]?(?:oz|ounce|g|ml)\b\.? ?(?:can|tin|package|pkg|jar|bag|box|bottle)(?:e?s)?\b)/i;

/** Measures that aren't units here, with the same amount in a unit. */
const OTHER_MEASURES: Record<string, [amount: number, unit: string]> = {
  dl: [100, 'ml'],
  cl: [10, 'ml'],
  dsp: [2, 'tsp'],
  dessertspoon: [2, 'tsp'],
  dessertspoons: [2, 'tsp'],
  // A little more or less, depending on the bar.
  shot: [30, 'ml'],
  shots: [30, 'ml'],
  jigger: [45, 'ml'],
  jiggers: [45, 'ml'],
  // In old cookbooks
  gill: [120, 'ml'],
  gills: [120, 'ml'],
  teacup: [180, 'ml'],
  teacups: [180, 'ml'],
  wineglass: [60, 'ml'],
};
const NAMES_OF_OTHERS = Object.keys(OTHER_MEASURES).join('|');
const IN_OTHER_MEASURES = new RegExp(
  `(${NUMBER}) ?(?:(?:${FULLNESS}) )?(${NAMES_OF_OTHERS})\\b`,
  'gi',
);
/** "A teacup of sugar" */
const ONE_OF_OTHERS = new RegExp(`^an? (?=(?:(?:${FULLNESS}) )?(?:${NAMES_OF_OTHERS})\\b)`, 'i');

/** "2 c. à s.", "3 cuillères à soupe" and "1 càc" */
const FRENCH_SPOONS =
  /(?<=\d ?)c(?:uil[a-zè]{0,7})?[. ]{0,2}[àa][. ]{0,2}(soupe|s|th[ée]|caf[ée]|c)(?![a-zà-ü])\.?/gi;

const withoutFrenchSpoons = (text: string) =>
  text.replace(FRENCH_SPOONS, (_, size: string) => (/^s/i.test(size) ? 'tbsp' : 'tsp'));

/** Writes all numbers in the same way, whatever signs and words were used for them. */
export const withPlainNumbers = (text: string) =>
  withoutFrenchSpoons(text)
    .replace(/\p{No}/gu, sign => ` ${sign.normalize('NFKC')}`)
    .replaceAll('⁄', '/')
    .replace(/(?<=^|[\s(])\.(?=\d)/g, '0.')
    .replace(/(\d) ?\/ ?(?=\d)/g, '$1/')
    .replace(/\s+/g, ' ')
    .trim()
    .replace(/^(?:a )?couple(?: of)? /i, '2 ')
    .replace(ONE_OF_OTHERS, '1 ')
    // "A 15-ounce can"
    .replace(/^an? (?=\d)/i, '')
    .replace(
      /^(one|two|three|four|five|six|seven|eight|nine|ten|twelve|half|(?:a )?quarter|(?:an? )?dozen)\b(?! and half)(?: an?\b)?/i,
      word => WORDS_FOR_NUMBERS[word.toLowerCase().replace(/^an? (?=quarter|dozen)| an?$/g, '')],
    )
    .replace(/^(\d+) and a half\b/i, '$1 1/2')
    // In old cookbooks, spoons are "tablesps.", and "2 # potatoes" are two pounds.
    .replace(/(?<=\d (?:\w+ )?)(table|tea|dessert)sps?\b\.?/i, '$1spoons')
    .replace(/(\d) ?# ?(?=[a-z])/i, '$1 lb ')
    // "2 - 14 oz cans" are two cans, not up to 14 ounces.
    .replace(SEVERAL_CONTAINERS, '$1 ')
    // "1-1/2" and "1 and 1/2" are one number; "1/4-1/2" are two.
    .replace(/(^|[^\d/.,])(\d{1,3})(?: ?- ?| and | & )(\d{1,2}\/\d)/g, '$1$2 $3')
    .replace(IN_OTHER_MEASURES, (_, number, measure) => {
      const [amount, unit] = OTHER_MEASURES[measure.toLowerCase()];
      return `${numberOf(number) * amount} ${unit}`;
    });

/** Words that describe the size of a unit. They are left out, so that "thin slices" are slices. */
const SIZES = new RegExp(
  `^(?:(?:extra[- ])?(?:${SIZE}|${FULLNESS})(?:[- ]sized?)?,? (?:to (?:large|medium) )?)+`,
  'i',
);

/** Returns the unit at the beginning of a text, and the rest of the text. */
function unitAtStart(text: string): [RecipeUnit | null, rest: string] {
  for (const pattern of [/^[a-z]+\.? ?[a-z]+\b\.?/i, /^[a-z]+\b\.?/i]) {
    const [spelling = ''] = text.match(pattern) ?? [];
    const unit = unitNamed(spelling);
    const behind = text.slice(spelling.length);
    const rest = behind.replace(/^,? (?:of )?/i, '');
    if (unit && rest && !/^[-’']/.test(behind)) return [unit, rest];
  }
  return [null, text];
}

type Measure = { quantity: number; unit: RecipeUnit; rest: string };

const MEASURE = new RegExp(
  `^(?:or |= ?)?(?:${ABOUT})?${RANGE}[ -]?((?:fl\\.? ?oz|fluid[ -]ounces?|[a-z]+)\\b\\.?)`,
  'i',
);

/** Reads a number with a unit of weight or volume, such as "28-ounce" or "3½oz". */
function measureAtStart(text: string): Measure | null {
  const [all, number, name] = text.match(MEASURE) ?? [];
  const unit = name && unitNamed(name.replace('-', ' '));
  if (!all || !unit || !kitchenUnit(unit)?.gramsOrMl) return null;
  return { quantity: numberOf(number), unit, rest: text.slice(all.length).trimStart() };
}

const gramsOrMl = ({ quantity, unit }: Pick<Measure, 'quantity' | 'unit'>) =>
  quantity * (kitchenUnit(unit)?.gramsOrMl ?? 0);

const typeOf = (unit: RecipeUnit | null) => kitchenUnit(unit)?.type;

const BRACKETS = /^\(+([^()]*)\)+,? ?/;

/** Reads a size in front of what has this size: "(14 oz) cans", "28-ounce can", "x 400g tins". */
function sizeAtStart(text: string): Measure | null {
  const [brackets, inside] = text.match(BRACKETS) ?? [];
  if (brackets) {
    const size = measureAtStart(inside);
    return size && { ...size, rest: text.slice(brackets.length) };
  }
  return measureAtStart(text.replace(/^[x×] ?/i, ''));
}

const withoutMeasure = (text: string) => {
  const rest = text.replace(/^\/ ?/, '');
  return measureAtStart(rest)?.rest ?? rest;
};

/** Removes the same amount in other units, which many pages add: "100g/3½oz", "1 cup (240 ml)". */
function withoutOtherUnits(amount: Amount): Amount {
  const { unit, quantity, rest } = amount;
  const [brackets, inside] = rest.match(BRACKETS) ?? [];
  const other = measureAtStart(brackets ? inside : (rest.match(/^[/|=] ?(.*)/)?.[1] ?? ''));
  if (!other || !quantity) return amount;
  const isOfEach = !typeOf(unit) || /\beach\b/i.test(inside ?? '');
  const saysWeight = typeOf(other.unit) === 'MASS' && typeOf(unit) !== 'MASS';
  return {
    ...amount,
    gramsEach:
      amount.gramsEach ??
      (isOfEach ? gramsOrMl(other) : saysWeight ? gramsOrMl(other) / quantity : null),
    // "2lb 4oz" is one weight.
    rest: brackets ? rest.slice(brackets.length) : withoutMeasure(other.rest),
  };
}

/** Returns whether two amounts in these units form one amount, as in "1 lb 4 oz". */
const isPartOf = (part: RecipeUnit, unit: RecipeUnit) =>
  (unit === 'pound' && part === 'ounce') || (unit === 'kilogram' && part === 'gram');

/** Adds a second amount, as in "1 tablespoon plus 1 teaspoon". */
function withAddition(amount: Amount): Amount {
  const { unit, quantity, rest } = amount;
  const [plus = ''] = rest.match(/^(?:(?:plus|and|&) |\+ ?)/i) ?? [];
  const more = measureAtStart(rest.slice(plus.length));
  if (!more || !unit || !quantity || typeOf(more.unit) !== typeOf(unit)) return amount;
  if (!plus && !isPartOf(more.unit, unit)) return { ...amount, rest: more.rest };
  const sum = quantity + gramsOrMl(more) / gramsOrMl({ quantity: 1, unit });
  // Rounds the sum, because spoons aren't stored as exact parts of a cup.
  return { ...amount, quantity: Math.round(sum * 1000) / 1000, rest: more.rest };
}

const withoutOf = (amount: Amount): Amount => ({
  ...amount,
  rest: amount.rest.replace(/^(?:each(?: of)?:?|of(?: an?)?) /i, ''),
});

const SPOONS: ReadonlySet<RecipeUnit | null> = new Set(['teaspoon', 'tablespoon'] as const);

/** Reads "a pinch of salt" and "handful parsley" as one pinch and one handful. */
function amountWithoutNumber(text: string): Amount {
  const withoutArticle = text.replace(/^(?:an?|one|the) /i, '');
  const [size = ''] = withoutArticle.match(SIZES) ?? [];
  const [unit, rest] = unitAtStart(withoutArticle.slice(size.length));
  // Units with a single letter, and those that are also foods, only count after a number or an
  // article.
  const isSaid =
    unit && (withoutArticle !== text || /^\w{3,}/.test(withoutArticle.slice(size.length)));
  const isMeasure = typeOf(unit) && !SPOONS.has(unit);
  if (!isSaid || isMeasure)
    return { quantity: null, unit: null, gramsEach: null, notes: [], rest: text };
  return { quantity: 1, unit, gramsEach: null, notes: size ? [size.trim()] : [], rest };
}

const LENGTH_UNIT = 'inch(?:es)?\\b|in\\.|cm\\b|centimet(?:er|re)s?\\b|["”]';
const LENGTH = new RegExp(
  // "2.5 cm / 1 in" is one length.
  `^\\(?${RANGE}[- ]?(?:${LENGTH_UNIT})(?: ?/ ?${NUMBER} ?(?:${LENGTH_UNIT}|in\\b))?(?:[- ](?:long|thick|wide)\\b)?\\)? `,
  'i',
);

/** Reads the amount at the beginning of a line in which the numbers are already plain. */
export function amountAtStart(text: string): Amount {
  const found = text.match(AMOUNT);
  if (!found) return withoutOf(amountWithoutNumber(text));
  const notes: string[] = [];
  let quantity = numberOf(found[1]);
  let rest = text.slice(found[0].length).replace(/^[ -]+(?:an? )?/i, '');

  // A "2-inch piece" is one piece.
  const ofOne = text.match(LENGTH);
  const length = ofOne ?? rest.match(LENGTH);
  if (length) {
    notes.push(length[0].replace(/[()]/g, '').trim());
    rest = (ofOne ? text : rest).slice(length[0].length);
    if (ofOne) quantity = 1;
  }
  const dozens = rest.match(/^doz(?:ens?)?\.? /i);
  if (dozens) {
    rest = rest.slice(dozens[0].length);
    quantity *= 12;
  }

  const size = sizeAtStart(rest);
  if (size) rest = size.rest.replace(/^each /i, '');
  const [adjectives = ''] = rest.match(SIZES) ?? [];
  const [unit, afterUnit] = unitAtStart(rest.slice(adjectives.length));
  if (unit) {
    rest = afterUnit;
    if (adjectives) notes.push(adjectives.trim().replace(/,$/, ''));
  }
  const amount: Amount = { quantity, unit, gramsEach: size && gramsOrMl(size), notes, rest };
  if (!unit || !typeOf(unit)) return withoutOf(withoutOtherUnits(amount));
  return containerOf(withoutOf(withAddition(withoutOtherUnits(withAddition(amount)))));
}

/**
 * Returns the weight of one piece, or of one cup, if a remark contains it. "About 1 lb" is the weight
 * of all pieces, and "6 oz each" that of one.
 */
export function gramsEachIn(remark: string, { quantity, unit }: Pick<Amount, 'quantity' | 'unit'>) {
  const first = measureAtStart(remark);
  if (!first || typeOf(first.unit) !== 'MASS' || !quantity || typeOf(unit) === 'MASS') return null;
  // "2 lb. 3 oz."
  const second = measureAtStart(first.rest);
  const more = second && isPartOf(second.unit, first.unit) ? second : undefined;
  const { rest } = more ?? first;
  if (!/^(?:each|in total|total)?$/i.test(rest)) return null;
  const grams = gramsOrMl(first) + (more ? gramsOrMl(more) : 0);
  return grams / (rest.toLowerCase() === 'each' ? 1 : quantity);
}

/** Returns the amount in a remark that contains nothing else: "oil, for the pan (about 2 tbsp)". */
export function amountOfRemark(remark: string) {
  const said = measureAtStart(remark);
  return said && !said.rest ? { quantity: said.quantity, unit: said.unit } : undefined;
}

/** Turns the weight of a container into a number of containers: "400g tin tomatoes" is one can. */
function containerOf(amount: Amount): Amount {
  const [unit, rest] = unitAtStart(amount.rest);
  if (!CONTAINERS.has(unit) || !amount.quantity || !amount.unit) return amount;
  const gramsEach = gramsOrMl({ quantity: amount.quantity, unit: amount.unit });
  return { ...amount, quantity: 1, unit, gramsEach, rest };
}
