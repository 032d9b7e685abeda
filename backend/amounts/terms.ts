import { foodWithName } from '../foods/whichFood.ts';
import { CONTAINERS, type RecipeUnit, unitNamed } from '../products/kitchenUnits.ts';
import { NUMBER, numberOf, withPlainNumbers } from './numbers.ts';
import { FULLNESS, SIZE } from './sizeWords.ts';
import { type Place, type Told, typeOf, withCount, withMeasure } from './told.ts';

// An amount is told by terms: how many, of what ("cans"), the size of one, and the total.
// They come in any order:
//   2 (14 oz) cans · 1 28-ounce can · 3 sticks (1 1/2 cups) · 16 oz (2 packages) · 100g/3½oz · 500 g x 2

export type Terms = {
  told: Told;
  /** Words that describe the amount itself, such as "heaping". */
  notes: string[];
  rest: string;
};

export const ABOUT =
  '(?:about|approximately|approx\\.?|around|roughly|maybe|almost|nearly|ca\\.?|up to|at least|just (?:under|over)|(?:a )?(?:scant|generous|heap(?:ed|ing))|~) ?';
/** Of "2 to 3 cloves" the larger number is used, so that the user buys enough. */
const RANGE = `(?:${NUMBER}-?(?: ?[-–—] ?| to | or ))?(${NUMBER})`;
/** "2% milk", "93/7 turkey", "00 flour", "7up", "2-in-1 shampoo" and "10x sugar" begin with no amount. */
const AMOUNT = new RegExp(
  `^(?:${ABOUT})?(?!\\d\\d\\/\\d|0\\d|[\\d.]+ ?%|7[- ]?up\\b|\\d[- ]in[- ]1\\b|10x (?:\\w+ )?sugar\\b)${RANGE}`,
  'i',
);

const IS_ABOUT = new RegExp(`^${ABOUT}`, 'i');

/** Words that describe the size of a unit. They are left out, so that "thin slices" are slices. */
const SIZES = new RegExp(
  `^(?:(?:extra[- ])?(?:${SIZE}|${FULLNESS})(?:[- ]sized?)?,? (?:to (?:large|medium) )?)+`,
  'i',
);

const SPELLINGS = [/^[a-z]+(?:[-. ]|\. )[a-z]+\b\.?/i, /^[a-z]+\b\.?/i];

/** "Cloves, for studding the ham", "cloves (for the ham)", "cloves to taste" */
const NAMES_NO_FOOD = /^(?:(?:for|to taste|as needed)\b|\(for [^()]*\)$)/i;

type UnitFound = { unit: RecipeUnit; sizes: string; rest: string };

/** Reads a unit with the words for its size: "heaping tablespoons", "large cloves of". */
function unitAtStart(text: string, place: Place): UnitFound | undefined {
  const [sizes = ''] = text.match(SIZES) ?? [];
  const named = text.slice(sizes.length);
  for (const pattern of SPELLINGS) {
    const [spelling = ''] = named.match(pattern) ?? [];
    const unit = unitNamed(spelling.replace('-', ' '));
    const behind = named.slice(spelling.length);
    // "1 cup – milk"
    const rest = behind.replace(/^(?:,| [–—-])? (?:of )?/i, '');
    // "2 cloves" are the spice, but "1/4 cup for rolling" is more of what was named before.
    const isFood = !rest || (unit && !typeOf(unit) && NAMES_NO_FOOD.test(rest));
    const isUnit = unit && (place !== 'front' || !isFood);
    if (isUnit && !/^[-’']/.test(behind)) return { unit, sizes, rest };
  }
  return undefined;
}

/** Adds the words for a unit's size to the notes. */
function withSizes(notes: string[], found?: UnitFound) {
  const sizes = found?.sizes.trim().replace(/,$/, '');
  return sizes ? [...notes, sizes] : notes;
}

const SIGN = /^(?:(?:plus|and|or) |[&+/|=,x×-] ?)?/i;
const DOZEN = /^ ?(?:doz(?:ens?)?|dz)\b\.? ?/i;
/** "4x", "2x limes" */
const TIMES_BEHIND = /^ ?[x×](?= |$|\))(?! \d) ?/i;

type NumberFound = { quantity: number; times: string; rest: string };

/** Reads a number with the words that belong to it: "about 2 to 3", "2x", "2 dozen", "3/4 of a". */
function numberIn(text: string): NumberFound | undefined {
  const [amount, number] = text.match(AMOUNT) ?? [];
  if (!amount) return undefined;
  const behind = text.slice(amount.length);
  const [times = ''] = behind.match(TIMES_BEHIND) ?? [];
  const counted = behind.slice(times.length).replace(/^[ –—-]+(?:of (?=an? |\d))?(?:an? )?/i, '');
  const [dozen = ''] = counted.match(DOZEN) ?? [];
  return {
    quantity: numberOf(number) * (dozen ? 12 : 1),
    times: times.trim(),
    rest: counted.slice(dozen.length),
  };
}

function numberAtStart({ told, notes, rest }: Terms, place: Place): Terms | undefined {
  const isFirst = !told.count && !told.measure;
  const [sign = ''] = (isFirst && place === 'front' ? undefined : rest.match(SIGN)) ?? [];
  const number = numberIn(rest.slice(sign.length));
  if (!number) return undefined;
  const { quantity, times, rest: behind } = number;
  const found = unitAtStart(behind, place);
  const joined = told.count ? sign : times || sign;
  const more =
    found && typeOf(found.unit)
      ? withMeasure(told, { quantity, unit: found.unit }, sign, place)
      : withCount(told, { quantity, unit: found?.unit ?? null }, joined, place);
  return more && { told: more, notes: withSizes(notes, found), rest: found?.rest ?? behind };
}

const LENGTH_UNIT = 'inch(?:es)?\\b|in\\.|cm\\b|centimet(?:er|re)s?\\b|["”]';
const LENGTH = new RegExp(
  // "2.5 cm / 1 in" is one length.
  `^(?:[x×] )?(\\(?${RANGE}[- ]?(?:${LENGTH_UNIT})(?: ?/ ?${NUMBER} ?(?:${LENGTH_UNIT}|in\\b))?(?:[- ](?:long|thick|wide)\\b)?\\)?) `,
  'i',
);

/** "8-inch tortillas" aren't eight. */
export const beginsWithLength = (text: string) => LENGTH.test(withPlainNumbers(text));

/** Reads a length, which is that of one: a "2-inch piece" is one piece. */
function lengthAtStart({ told, notes, rest }: Terms): Terms | undefined {
  const [all, length] = rest.match(LENGTH) ?? [];
  if (!all || told.measure) return undefined;
  return {
    told: { count: { quantity: 1, unit: null }, ...told },
    notes: [...notes, length.replace(/[()]/g, '').trim()],
    rest: rest.slice(all.length),
  };
}

/** Reads what was counted or measured before: "2 (14 oz) cans", "28-ounce can". */
function unitBehind({ told, notes, rest }: Terms, place: Place): Terms | undefined {
  const { count, measure } = told;
  const isCounted = count?.unit === null;
  if (!isCounted && (count || !measure)) return undefined;
  const found = unitAtStart(rest.replace(/^[- ]+/, ''), place);
  if (!found || typeOf(found.unit) || !(isCounted || CONTAINERS.has(found.unit))) return undefined;
  const quantity = count?.quantity ?? 1;
  return {
    told: {
      ...told,
      count: { quantity, unit: found.unit },
      ...(measure && {
        measureOf: told.measureOf ?? 'one',
        // "12 oz spaghetti (3/4 of a 1-lb package)"
        isMeasured: place === 'remark' && told.isMeasured,
      }),
    },
    notes: withSizes(notes, found),
    rest: found.rest,
  };
}

const MARK =
  /^,? ?(?:(each|apiece|per (?:can|piece|package))|total|in total|in all|altogether)\b,? ?/i;

/** Reads whether the measure is that of one or of all: "6 oz each", "16 oz total". */
function markAtStart({ told, notes, rest }: Terms): Terms | undefined {
  const [all, each] = told.measure && !told.measureOf ? (rest.match(MARK) ?? []) : [];
  if (!all) return undefined;
  return {
    told: { ...told, measureOf: each ? 'one' : 'all' },
    notes,
    rest: rest.slice(all.length),
  };
}

const BRACKETS = /^ ?\(+([^()]*)\)+,? ?/;

/** Reads terms in brackets, such as the same amount in other units: "1 cup (240 ml)". */
function bracketsAtStart({ told, notes, rest }: Terms): Terms | undefined {
  const [brackets, inside] = rest.match(BRACKETS) ?? [];
  if (!brackets || (!told.count && !told.measure)) return undefined;
  const more = inside.trim() ? withRemark(told, inside) : undefined;
  if (!more) return undefined;
  // "4 (6 oz) fillets", but not "3 (about 450 g) potatoes"
  const isBetween =
    told.count?.unit === null && !told.measure && more.measure && !IS_ABOUT.test(inside);
  const isCounted = more.count !== told.count;
  return {
    told: isBetween ? { measureOf: 'one', ...more } : more,
    notes: isCounted ? [...notes, inside] : notes,
    rest: rest.slice(brackets.length),
  };
}

function unnumberedAtStart({ told, rest }: Terms): Terms | undefined {
  if (told.count || told.measure) return undefined;
  const withoutArticle = rest.replace(/^(?:an?|one|the) /i, '');
  const found = unitAtStart(withoutArticle, 'front');
  if (!found) return undefined;
  const { unit, sizes, rest: food } = found;
  const hasArticle = withoutArticle !== rest;
  // Units with a single letter, and those that are also foods, only count after a
  // number or an article.
  const isSaid = hasArticle || /^(?:\w{3,}|\w+\.? of )/.test(withoutArticle.slice(sizes.length));
  const isMeasure = typeOf(unit) !== undefined;
  // "Gallon milk" is a gallon of it, but "pound cake" is no pound of cake.
  const isOf =
    /^(?:tea|table)spoon$|^gallon$/.test(unit) || / of $/i.test(rest.slice(0, -food.length));
  if (!isSaid || !food || (isMeasure && !isOf)) return undefined;
  return {
    told: isMeasure
      ? { measure: { quantity: 1, unit }, isMeasured: true }
      : { count: { quantity: 1, unit } },
    notes: withSizes([], found),
    rest: food,
  };
}

const READERS = [
  lengthAtStart,
  bracketsAtStart,
  markAtStart,
  numberAtStart,
  unitBehind,
  unnumberedAtStart,
];

function nextTerm(terms: Terms, place: Place) {
  for (const read of READERS) {
    const more = read(terms, place);
    if (more) return more;
  }
  return undefined;
}

/** Reads all terms at the beginning of a text in which the numbers are already plain. */
export function termsAtStart(text: string, told: Told = {}, place: Place = 'front'): Terms {
  let terms: Terms = { told, notes: [], rest: text };
  for (let more: Terms | undefined = terms; more; more = nextTerm(terms, place)) terms = more;
  return { ...terms, rest: terms.rest.replace(/^(?:each(?: of)?:?|of(?: an?)?) /i, '') };
}

/** Adds what a remark tells if it tells nothing else, or returns nothing: "about 2 lb total". */
export function withRemark(told: Told, remark: string): Told | undefined {
  const text = withPlainNumbers(remark).replace(/^(?:or |= ?)?/i, '');
  // "Plus 1 tbsp" is for something else.
  if (/^plus /i.test(text)) return undefined;
  const { told: more, rest } = termsAtStart(text, told, 'remark');
  return rest ? undefined : more;
}

/**
 * Ribs only count as a unit of celery, because they can also be meat. "Whole cloves" are the spice.
 */
const UNIT_AT_END =
  /^(?!whole cloves?$)(.+) ((?:clove|stalk|sprig|slice|(?<=celery )rib|stick)s?)$/i;

/** Reads "2 garlic cloves" as two cloves of garlic. Cheese sticks aren't sticks of cheese. */
export function withUnitAtEnd(told: Told, words: string): [Told, food: string] {
  const isPieces = told.count?.quantity && !told.count.unit;
  const [, food, unitName] = (isPieces && words.match(UNIT_AT_END)) || [];
  const own = unitName && foodWithName(words);
  const unit = !own || own === foodWithName(food) ? unitNamed(unitName ?? '') : undefined;
  return unit ? [{ ...told, count: { quantity: 0, ...told.count, unit } }, food] : [told, words];
}
