import { kitchenUnit, type RecipeUnit, unitNamed } from '../products/kitchenUnits.ts';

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

const FRACTIONS: Record<string, string> = {
  '¼': '1/4',
  '½': '1/2',
  '¾': '3/4',
  '⅓': '1/3',
  '⅔': '2/3',
  '⅛': '1/8',
  '⅜': '3/8',
  '⅝': '5/8',
  '⅞': '7/8',
};

/** "1 1/2" is 1.5. */
const numberOf = (text: string) =>
  text.split(' ').reduce((sum, part) => {
    const [top, bottom = 1] = part.replace(',', '.').split('/').map(Number);
    return sum + top / bottom;
  }, 0);

const NUMBER = String.raw`\d+ \d+\/[1-9]\d*|\d+\/[1-9]\d*|\d+(?:[.,]\d+)?`;
// Of "2 to 3 cloves" the larger number is kept: whoever buys for the recipe has enough.
const AMOUNT = new RegExp(
  `^(?:(?:about|ca\\.?) )?(?:(?:${NUMBER}) ?(?:-|–|to) ?)?(${NUMBER})`,
  'i',
);
const ONE = /^(?:an?|one) /i;
const SIZE_EACH = new RegExp(`^\\((?:about )?(${NUMBER})[ -]?([a-z. ]+)\\) ?`, 'i');

/** The unit that a text begins with, and what follows it. */
function unitAtStart(text: string): [RecipeUnit | null, rest: string] {
  const words = text.split(' ');
  for (const count of [2, 1]) {
    const unit = unitNamed(words.slice(0, count).join(' '));
    if (unit && words.length > count) {
      return [unit, words.slice(count).join(' ').replace(/^of /i, '')];
    }
  }
  return [null, text];
}

function plainText(text: string) {
  const plain = text.replace(/[¼½¾⅓⅔⅛⅜⅝⅞]/g, sign => ` ${FRACTIONS[sign]}`);
  return plain
    .replaceAll('⁄', '/')
    .replace(/^[\s•*▢-]+/, '')
    .replace(/\s+/g, ' ')
    .trim();
}

const LAST_WORDS = /,? (to taste|to serve|for serving|for garnish|as needed|divided)$/i;

/** Reads one line of an ingredient list as cooks write it. */
export function parseLine(line: string): ParsedLine {
  let rest = plainText(line);
  const isOptional = /\boptional\b/i.test(rest);
  rest = rest.replace(/[,;]? ?\(?\boptional\b\)?/i, '').trim();

  const amount = rest.match(AMOUNT);
  let quantity = amount && numberOf(amount[1]);
  if (amount) rest = rest.slice(amount[0].length).trim();

  const [, size, sizeUnit] = (amount && rest.match(SIZE_EACH)) || [];
  const each = kitchenUnit(unitNamed(sizeUnit?.trim() ?? '') ?? null)?.gramsOrMl;
  if (each) rest = rest.replace(SIZE_EACH, '');

  const [unit, afterUnit] = unitAtStart(amount ? rest : rest.replace(ONE, ''));
  if (unit && !amount && ONE.test(rest)) quantity = 1;
  if (unit && quantity) rest = afterUnit;

  const aside = [...rest.matchAll(/\(([^)]*)\)/g)].map(([, text]) => text);
  const [words, ...notes] = rest
    .replace(/ ?\([^)]*\)/g, '')
    .replace(LAST_WORDS, ', $1')
    .split(/, /);
  return {
    quantity: quantity || null,
    unit: quantity ? unit : null,
    words: words.trim(),
    notes:
      [...notes, ...aside]
        .map(note => note.trim())
        .filter(Boolean)
        .join(', ') || null,
    isOptional,
    gramsEach: each ? each * numberOf(size) : null,
  };
}
