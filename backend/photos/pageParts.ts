import { median } from './statistics.ts';
import { hasNumber, hasSureNumber, withoutNumber } from './stepNumbers.ts';
import { typeSizeOf } from './typeSize.ts';
import { type Row, textOf } from './words.ts';

// Decides for each line on the page of a cookbook whether it is an ingredient or belongs to a step.
// Headings tell it on some pages only, and columns can stand in any order.

export type Part = 'ingredient' | 'step' | 'other';

export type Line = Row & {
  text: string;
  /** A bullet stands in front of it. */
  isMarked: boolean;
  left: number;
  right: number;
  top: number;
  bottom: number;
  letterHeight: number;
  typeSize: number;
};

export function lineOf(row: Row): Line {
  const isMarked = row.words.length > 1 && isBullet(row.words[0].text);
  const words = isMarked ? row.words.slice(1) : row.words;
  return {
    ...row,
    words,
    isMarked,
    text: textOf({ words }),
    left: words[0].left,
    right: Math.max(...words.map(({ right }) => right)),
    top: Math.min(...words.map(({ top }) => top)),
    bottom: Math.max(...words.map(({ bottom }) => bottom)),
    letterHeight: median(words.map(({ top, bottom }) => bottom - top)),
    typeSize: typeSizeOf(words),
  };
}

const INGREDIENTS = /^\W*(ingredients?|shopping list|(what )?you( will|['’]ll)? need)\W*$/i;
const STEPS =
  /^\W*(directions?|method|instructions?|preparation|steps|what to do|how to (make|cook|prepare)( it)?)\W*$/i;
export const isIngredientsHeading = ({ text }: Line) => INGREDIENTS.test(text);
export const isStepsHeading = ({ text }: Line) => STEPS.test(text);
export const isHeading = (line: Line) => isIngredientsHeading(line) || isStepsHeading(line);

/** What cooks do. */
const VERBS =
  'add|allow|arrange|assemble|bake|beat|blend|boil|bring|broil|brush|carve|chill|chop|coat|combine|cook|cool|cover|crumble|crush|cut|dice|dip|discard|dissolve|divide|drain|dust|fill|finish|flip|fold|freeze|fry|garnish|grate|grill|halve|heat|knead|lay|leave|let|lift|make|marinate|mash|melt|mince|mix|peel|place|poach|pour|preheat|prepare|press|put|reduce|refrigerate|remove|repeat|rest|return|rinse|roast|roll|rub|scatter|scoop|season|serve|set|shape|sift|simmer|soak|soften|spread|steam|stir|strain|stretch|sweat|swirl|taste|tear|tip|top|toss|transfer|trim|turn|warm|whip|whisk|wilt|wrap';
/** "Fry", "FRY", "Meanwhile, fry", "In a pan, fry" */
const BEGINNING_OF_STEP = new RegExp(
  `^(${VERBS}|meanwhile|once|when|in (a|the)|using|finally)\\b(?! of\\b)`,
  'i',
);
const COOKING = new RegExp(
  `\\b(${VERBS}|brown|drizzle|layer|slice|spoon|sprinkle|squeeze|toast|until|minutes?|mins?|hours?|oven|pan|bowl|pot|skillet|°)\\b`,
  'gi',
);

export const beginsWithInstruction = ({ text }: Pick<Line, 'text'>) =>
  BEGINNING_OF_STEP.test(withoutNumber(text));

/** "1 egg", "a pinch of salt", and "tbsp flour", whose number wasn't read. */
const AMOUNT =
  /^\W{0,2}(\d|(tbsp|tsp|teaspoons?|tablespoons?|cups?|cloves?) |[½¼¾⅓⅔⅛]|[Il] (?=\p{Ll})|((an?|one|two|three|half|some|few|(small |large |good )?(handful|pinch|bunch|knob|splash|dash|drizzle|zest|juice)) ))/iu;
export const beginsWithAmount = ({ text }: Line) => AMOUNT.test(text);

const DURATION = /\b(min(ute)?s?|hours?|servings?|k?cal)\b/i;

/**
 * Parts "Serves 4: 1 lb pasta · 2 avocados · 1 lemon" or "2 eggs, 1 cup milk, 3 cups flour, 1 tsp
 * salt".
 */
export function ingredientsInList(line: string) {
  const text = line.replace(/^\p{L}[\p{L} ]*\d*:\s/u, '');
  const isAmount = (part: string) => AMOUNT.test(part);
  const marked = text.split(/\s?[·•]\s?|\s[|*]\s|[;:]\s/);
  if (marked.filter(isAmount).length > 1 && !DURATION.test(text)) return marked;
  const listed = text.split(/(?<!\d),\s?(?=[\d½¼¾])/);
  return listed.length > 2 && listed.every(isAmount) ? listed : [line];
}
export const isList = ({ text }: Line) => ingredientsInList(text).length > 1;

const FACTS =
  /^(\w )?\W*(serves|servings|makes|yields?|for(?= \d+ (people|persons|servings))|((prep|cook|total|ready)\w*( time| in)?)):? \d|^\W*difficulty|^\d+ (portions|servings|people|persons?)\b|^\d+ (min(ute)?s?|hours?|hr)( \||$)|^calories\W*\d/i;
export const isFact = (line: Line) => FACTS.test(line.text) && !isList(line);
/** "•" is read as one of these. */
const BULLET = /^[^\p{L}\p{N}½¼¾()]{1,2}$|^[eoO]$/u;
export const isBullet = (text: string) => BULLET.test(text);

/**
 * Returns how well a line on its own fits each part. `isLarge` tells that it is larger than other text, and
 * `isFull` that it fills its column.
 */
function scoresOf(line: Line, isLarge: boolean, isFull: boolean): Record<Part, number> {
  const { text } = line;
  // What can't be read tells nothing.
  if (!/\p{L}{2}/u.test(text)) return { other: 0, ingredient: 0, step: 0 };
  if (isLarge || isFact(line)) {
    return { other: 4, ingredient: 0, step: 0 };
  }
  if (isList(line)) return { other: 0, ingredient: 4, step: 0 };
  const isInstruction = beginsWithInstruction(line);
  const isNumbered = hasSureNumber(line) || (isInstruction && hasNumber(line));
  const isAmount = AMOUNT.test(text) && !isNumbered;
  const isSentence = /[.!?]$|[.!?] \p{Lu}/u.test(text) && text.length > 20;
  const cooking = Math.min(text.match(COOKING)?.length ?? 0, 3);
  return {
    other: 1,
    ingredient: (isAmount ? 3 : 0) + (text.length < 45 ? 1 : -1) - (isSentence ? 2 : 0),
    step:
      (isNumbered ? 3 : 0) +
      (isInstruction ? 1 : 0) +
      (isSentence ? 1 : 0) +
      (isFull ? 1 : 0) +
      cooking -
      (isAmount ? 1 : 0),
  };
}

const PARTS: Part[] = ['other', 'ingredient', 'step'];

/** What it costs to change from one part to another, which pages do only a few times. */
const CHANGES: Record<Part, Record<Part, number>> = {
  other: { other: 0, ingredient: 1, step: 2 },
  ingredient: { other: 4, ingredient: 0, step: 2 },
  step: { other: 3, ingredient: 4, step: 0 },
};
const CHANGE_WHERE_APART = 0.5;

const CHANGE_IN_SENTENCE = 2;
const AFTER_HEADING = 6;
const LARGE = 1.6;
/** The lines of a text fill at least this part of their column. */
const FULL = 0.8;

/** Returns how far the lines of a column usually are from each other. */
export const usualDistanceIn = (column: Line[]) =>
  median(column.slice(1).map((line, place) => line.top - column[place].top));

/** Lines this many times farther from each other than others stand apart. */
const FAR = 1.4;
export const isApart = (line: Line, above: Line | undefined, column: Line[]) =>
  !above || above.block !== line.block || line.top - above.top > FAR * usualDistanceIn(column);

/** Returns the part of each line, so that all of them together fit best. */
export function partsOf(lines: Line[]): Part[] {
  const usualHeight = median(lines.map(({ letterHeight }) => letterHeight));
  const usualSize = median(lines.map(({ typeSize }) => typeSize));
  type Way = { score: number; parts: Part[] };
  let ways: Record<Part, Way> = {
    other: { score: 0, parts: [] },
    ingredient: { score: -1, parts: [] },
    step: { score: -2, parts: [] },
  };
  lines.forEach((line, place) => {
    const before = lines[place - 1];
    const column = lines.filter(({ block }) => block === line.block);
    const [left, right] = [
      Math.min(...column.map(other => other.left)),
      Math.max(...column.map(other => other.right)),
    ];
    const isFull = line.right - left > FULL * (right - left);
    // A picture behind a line makes it seem higher, and wide letters make it seem larger.
    const isLarge = line.letterHeight > LARGE * usualHeight && line.typeSize > LARGE * usualSize;
    const scores = scoresOf(line, isLarge, isFull);
    if (isHeading(line)) scores.other += 2 * AFTER_HEADING;
    if (before && INGREDIENTS.test(before.text)) scores.ingredient += AFTER_HEADING;
    if (before && STEPS.test(before.text)) scores.step += AFTER_HEADING;
    const isNextPart = before && isApart(line, before, column);
    const isInSentence = /^\p{Ll}/u.test(line.text) && !/[.!?:]$/.test(before?.text ?? '.');
    const wayTo = (part: Part): Way => {
      const costOf = (from: Part) =>
        isHeading(line)
          ? 0
          : CHANGES[from][part] * (isNextPart ? CHANGE_WHERE_APART : 1) +
            (isInSentence && from !== part ? CHANGE_IN_SENTENCE : 0);
      const from = PARTS.reduce((best, other) =>
        ways[other].score - costOf(other) > ways[best].score - costOf(best) ? other : best,
      );
      return {
        score: ways[from].score - costOf(from) + scores[part],
        parts: [...ways[from].parts, part],
      };
    };
    ways = { other: wayTo('other'), ingredient: wayTo('ingredient'), step: wayTo('step') };
  });
  return Object.values(ways).reduce((best, way) => (way.score > best.score ? way : best)).parts;
}
