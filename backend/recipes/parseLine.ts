import { type RecipeUnit, unitNamed } from '../products/kitchenUnits.ts';
import { amountAtStart, gramsEachIn, withPlainNumbers } from './lineAmount.ts';
import { DONE, FURTHER, HOW, SIZE } from './lineWords.ts';

export type ParsedLine = {
  quantity: number | null;
  unit: RecipeUnit | null;
  /** What it is, without amount and notes. */
  words: string;
  notes: string | null;
  isOptional: boolean;
  /** Of one unit, where the line says it: "2 (14 oz) cans tomatoes". */
  gramsEach: number | null;
};

/** In front of a food these say how it is prepared: "finely chopped coriander", "peeled and diced carrots". */
const PREPARED = new RegExp(`^(?:(?:(?:${HOW}) )*(?:${DONE}),? (?:(?:and|or|&) )?)+`, 'i');
/** Behind it, too, when nothing but a description follows: "bread pulled into pieces". */
const PREPARED_AFTER = new RegExp(
  ` (?=(?:(?:${HOW}) )*(?:${DONE})(?:$| (?:${FURTHER}|\\d)\\b))`,
  'i',
);
/** These are other foods than what they are made of, or are sold so. */
const SOLD_SO =
  /^(?:crushed (?:red|tomato|chil|ice|pineapple)|toasted sesame oil|shredded (?:coconut|wheat)|slivered almond|mashed potato|sliced (?:bread|almond))/i;

const SIZE_OR_STATE = new RegExp(
  `^(?:(?:extra[- ])?(?:${SIZE})(?:[- ]sized?)?|boneless|skinless|(?:bone|skin)[- ](?:in|on)|ripe|firm|lean)(?:,| and|,? to)? (?!curd)`,
  'i',
);

/** Where the name ends without a comma: "oil for brushing", "salt to taste". */
const LAST_WORDS =
  / ((?:to taste|to serve|for|as needed|as desired|if needed|if desired|if using|or to taste|or more|or as needed|plus (?:more|extra|additional)|at room temperature|such as|preferably)\b.*)$/i;

/** Signs that pages put before or behind a line, and what it costs. */
const withoutSigns = (text: string) =>
  text
    .replace(/^[\s•*▢□☐·‣◦–—-]+/, '')
    .replace(/[\s*†‡]+$/, '')
    .replace(/\(\$?\d*\.\d\d\$?\)/g, '')
    .replace(/\(\(+/g, '(')
    .replace(/\)\)+/g, ')');

/** "Juice of 2 limes" is about limes. */
const PART_OF =
  /^((?:(?:finely |freshly )?(?:grated |squeezed )?(?:juice|zest|rind|peel|seeds)(?:,? and | & |\/)?)+) (?:of|from) (?=an? |half|one|two|\d)/i;

/** "Sliced apples: 6 cups" is "6 cups sliced apples". */
function amountFirst(text: string) {
  const [, food, amount, unit] =
    text.match(/^([^\d(]*[^\d(\s:–-])[\s:–-]+([\d ./-]+)([a-z]+)\.?$/i) ?? [];
  return unit && unitNamed(unit) ? `${amount.trim()} ${unit} ${food}` : withPlainNumbers(text);
}

/** Ribs of celery, not of an animal. */
const UNIT_AT_END = /^(.+) ((?:clove|stalk|sprig|slice|(?<=celery )rib|stick)s?)$/i;

function splitName(text: string, isPackaged: boolean) {
  const notes: string[] = [];
  let name = text;
  const take = (pattern: RegExp) => {
    const [found] = name.match(pattern) ?? [];
    if (!found || SOLD_SO.test(name) || name.length === found.length) return false;
    notes.push(found.replace(/,? (?:(?:and|or|to|&) )?$/i, ''));
    name = name.slice(found.length);
    return true;
  };
  while (take(SIZE_OR_STATE) || (!isPackaged && take(PREPARED)));
  return { name, notes };
}

/** Most lines say it in brackets or behind a comma. */
const withoutOptional = (text: string) =>
  text
    .replace(/\(optional\b[,;:]? ?/i, '(')
    .replace(/[,;]? ?\boptional\b:?/i, '')
    .replace(/ ?\( *\)/g, '')
    .trim();

/** The amount of the food, also where only a part of it is used. */
function amountIn(text: string) {
  const [partOf = '', part] = text.match(PART_OF) ?? [];
  const whole = amountFirst(text.slice(partOf.length));
  return { part, ...amountAtStart(partOf ? whole.replace(/^an? /i, '1 ') : whole) };
}

const ASIDE = / ?\(([^()]*)\)/g;

/** Reads one line of an ingredient list as cooks write it. */
export function parseLine(line: string): ParsedLine {
  const text = withPlainNumbers(withoutSigns(line));
  const {
    part,
    quantity,
    unit,
    gramsEach,
    notes: ofAmount,
    rest,
  } = amountIn(withoutOptional(text));

  const asides = [...rest.matchAll(ASIDE)].map(([, aside]) => aside);
  const { name, notes: before } = splitName(
    rest.replace(ASIDE, '').replace(/ ,/g, ','),
    unit === 'can',
  );
  const [phrase, ...explained] = name.split(/[,;.]+(?: |$)| [-–—] /);
  const [words, ...after] = phrase
    .replace(PREPARED_AFTER, ', ')
    .replace(LAST_WORDS, ', $1')
    .split(/, /);

  // "2 garlic cloves"
  const [, food = words, unitName = ''] = (!unit && quantity && words.match(UNIT_AT_END)) || [];
  const notes = [part, ...ofAmount, ...before, ...after, ...explained, ...asides];
  const amount = { quantity, unit: unit ?? unitNamed(unitName) ?? null };
  const weights = notes.flatMap(note => (note && gramsEachIn(note.trim(), amount)) || []);
  return {
    ...amount,
    words: food.trim(),
    notes: notes.flatMap(note => note?.trim() || []).join(', ') || null,
    isOptional: /\boptional\b/i.test(text),
    gramsEach: gramsEach ?? weights[0] ?? null,
  };
}
