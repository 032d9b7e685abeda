import { type RecipeUnit, unitNamed } from '../products/kitchenUnits.ts';
import { amountAtStart, withPlainNumbers } from './lineAmount.ts';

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

/** What is done to a food before it is used. */
const DONE =
  'chopped|minced|diced|sliced|grated|shredded|melted|softened|beaten|peeled|packed|sifted|cubed|halved|quartered|trimmed|crumbled|julienned|torn|pitted|seeded|deseeded|cored|rinsed|drained|washed|divided|squeezed|crushed|zested|juiced|thawed|defrosted|stemmed|deveined|scrubbed|shelled|husked|hulled|strained|slivered|toasted|chilled|pulled|cut|broken|separated|whisked|mashed|warmed|cooled|flaked|picked|snipped|bruised|smashed|pounded|butterflied';
const HOW =
  'finely|freshly|coarsely|thinly|thickly|roughly|lightly|firmly|loosely|tightly|very|well|fine|coarse|thin|thick|newly|gently|diagonally';

/** In front of a food these say how it is prepared: "finely chopped coriander", "peeled and diced carrots". */
const PREPARED = new RegExp(`^(?:(?:(?:${HOW}) )*(?:${DONE}),? (?:(?:and|or|&) )?)+`, 'i');
/** Behind it, too, when nothing but a description follows: "bread pulled into pieces". */
const PREPARED_AFTER = new RegExp(
  ` (?=(?:(?:${HOW}) )*(?:${DONE})(?:$| (?:in|into|to|on|at|with|from|and|or|for|if|crosswise|lengthwise|thin|thinly|fine|finely|small|very|well|as|over|until|about|\\d)\\b))`,
  'i',
);
/** These are other foods than what they are made of, or are sold so. */
const SOLD_SO =
  /^(?:crushed (?:red|tomato|chil|ice|pineapple)|toasted sesame oil|shredded (?:coconut|wheat)|slivered almond|mashed potato|sliced (?:bread|almond))/i;

const SIZE_OR_STATE =
  /^(?:(?:extra[- ])?large|small|medium|lg|md|sm|big|jumbo|boneless|skinless|bone-in|skin-on|bone in|skin on|ripe|firm|lean)(?:[- ]sized?)?(?:,| and|,? to)? (?!curd)/i;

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

const UNIT_AT_END = /^(.+) ((?:clove|stalk|sprig|slice|rib|stick)s?)$/i;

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

/** Reads one line of an ingredient list as cooks write it. */
export function parseLine(line: string): ParsedLine {
  let text = withPlainNumbers(withoutSigns(line));
  const isOptional = /\boptional\b/i.test(text);
  text = text
    .replace(/\(optional\b[,;:]? ?/i, '(')
    .replace(/[,;]? ?\boptional\b:?/i, '')
    .replace(/ ?\( *\)/g, '')
    .trim();

  const [partOf = '', part] = text.match(PART_OF) ?? [];
  const amount = amountAtStart(
    amountFirst(text.slice(partOf.length)).replace(partOf ? /^an? /i : /^$/, '1 '),
  );
  const { quantity, gramsEach } = amount;

  const asides = [...amount.rest.matchAll(/\(([^()]*)\)/g)].map(([, aside]) => aside);
  const { name, notes } = splitName(
    amount.rest.replace(/ ?\([^()]*\)/g, '').replace(/ ,/g, ','),
    amount.unit === 'can',
  );
  const [phrase, ...explained] = name.split(/[,;.]+(?: |$)| [-–—] /);
  const [words, ...after] = phrase
    .replace(PREPARED_AFTER, ', ')
    .replace(LAST_WORDS, ', $1')
    .split(/, /);
  // "2 garlic cloves"
  const [, food, unitName] = (!amount.unit && quantity && words.match(UNIT_AT_END)) || [];
  return {
    quantity,
    unit: unitName ? (unitNamed(unitName) ?? null) : amount.unit,
    words: (unitName ? food : words).trim(),
    notes:
      [part, ...amount.notes, ...notes, ...after, ...explained, ...asides]
        .map(note => note?.trim())
        .filter(Boolean)
        .join(', ') || null,
    isOptional,
    gramsEach,
  };
}
