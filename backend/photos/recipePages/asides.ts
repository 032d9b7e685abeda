import { median } from '../letters/statistics.ts';
import { beginsWithAmount, beginsWithInstruction, isHeading } from './lineMeanings.ts';
import { columnOf, type Line, usualDistanceIn } from './printedLines.ts';
import { hasNumber, withoutNumber } from './stepNumbers.ts';
import { roomFor } from './wrappedLines.ts';

// Finds what stands on the page of a recipe and doesn't belong to it: tips, notes, nutrition, the
// address of a printed website, and the number of the page.

const NAME =
  "(?:[a-z]+(?: ?['’] ?s)? )?(?:notes?|tips?|hints?|variations?|substitutions?|storage|to store|(?:special )?equipment|tools|utensils|bust out|(?:wine )?pairings?|serving suggestions?|(?:make|do|get) ahead|per (?:serving|portion)|nutrition(?:al)?(?: facts| information| info| values?)?)";
/** "Notes" */
const HEADING = new RegExp(`^\\W*${NAME}\\W*$`, 'i');
/** "Cook's note: The tart keeps for two days." */
const NAMED = new RegExp(`^\\W*${NAME}\\s?:`, 'i');
/** "TIP Use frozen peas", but not "Tip the peas into the pan". */
const NAMED_IN_CAPITALS = new RegExp(
  `^\\W*${NAME.toUpperCase().replace(/[IO]/g, letter => `[${letter}${letter.toLowerCase()}]`)}\\b(?=\\W+(\\d|\\p{Lu}? ?\\p{Ll}))`,
  'u',
);

/** What follows a recipe on a website: "24 Comments", "You may also like", "Maria says:" */
const AFTER_RECIPE = new RegExp(
  `^\\W*(${[
    '(\\d+ |top |all |recent |reader )?(comments?|reviews?|ratings?|questions)( \\(\\d+\\))?',
    'frequently asked questions|faqs?|goes well with|about the (author|cook)',
    '(leave|write) (a|your) (comment|reply|review)|(rate|share|tried) this( recipe)?|did you (make|try) .*',
    "you( may| might|['’]ll)?( also)? (like|love|enjoy)|(more|related|similar|other|popular) (recipes|posts|articles)",
    '[\\p{L}. ]{2,30} says',
  ].join('|')})\\W*$`,
  'iu',
);

const NUTRIENT =
  /\b(k?cal(orie)?s?|kj|carb(ohydrate)?s|protein|saturates|saturated|sugars|sodium|fib(re|er)|cholesterol)\b/gi;
/** "18g Sodium", but not "50 g fat" */
const ONE_NUTRIENT =
  /^\W*[\d.]+ ?m?g? ?(sodium|carbohydrates|cholesterol|protein|dietary fib(re|er)|(saturated|total) fat)[ .]*$/i;
/** "412kcal 19g 9g", "27% 45% 6%" */
const ONLY_NUMBERS = /^(\d[\d.]* ?(k?cal|kj|m?g|%)( |$)){2,}$/i;
const areNutrients = ({ text }: Line) =>
  ONE_NUTRIENT.test(text) ||
  ONLY_NUMBERS.test(text) ||
  (/\d/.test(text) && new Set(text.toLowerCase().match(NUTRIENT)).size > 1);

/**
 * Printed pages tell their address, and when they were printed: "9/21/21, 9:23". What is posted has
 * the name of its writer, and keywords: "#quickdinner #pasta".
 */
const OF_WEBSITE =
  /\b\d{1,2}\/\d{1,2}\/\d\d(\d\d)?, \d{1,2}:\d\d|https?:|\bwww\.|©|\bcopyright\b|\ball rights reserved\b|^(page|loc) \d+ of \d+|^(#\w+ ?)+$|^@\S+( ?\S+)?$|\boriginal sound\b/i;

/** The codes on a receipt that lies beside the page: "00787421 WATER" */
const WITH_CODE = /^\W*\d{5,}\b/;

/** "78 Good Kitchen", "TARTS & PIES | 61" */
const WITH_PAGE_NUMBER = /^\d{1,3}[\s|•·-]+\p{Lu}|\p{L}[\s|•·-]+\d{1,4}$/u;

/**
 * Returns whether a line stands on its own at the end of the page, in small letters or capitals.
 */
function isFooter(line: Line, lines: Line[]) {
  const letterHeight = median(lines.map(other => other.letterHeight));
  const isApart = lines.every(
    other => other === line || line.top - other.bottom > 1.5 * letterHeight,
  );
  const isSmall = line.letterHeight < 0.85 * letterHeight || !/\p{Ll}/u.test(line.text);
  return isApart && isSmall && WITH_PAGE_NUMBER.test(line.text);
}

/** A paragraph ends where its last line leaves this part of the column white. */
const ROOM = 0.05;

/** Returns whether a line continues a paragraph: the one above it is unfinished, or several are full. */
function isInParagraph(place: number, lines: Line[]) {
  const isFull = (above: number) =>
    lines[above] && roomFor(lines[above + 1], lines[above], columnOf(lines[above], lines)) < ROOM;
  return (
    /[\p{L},]$/u.test(lines[place - 1].text) || [1, 2, 3].every(above => isFull(place - above))
  );
}

/** So many asterisks are the bullets of a list. */
const FEWEST_BULLETS = 3;

const FEWEST_INGREDIENTS = 3;
/** The time stands above it. */
const LAST_LINE_OF_HEADER = 2;

/** Phones show the name of an application above what somebody has written down: "< Notes". */
function isNameOfApplication(place: number, lines: Line[]) {
  const below = lines.slice(place).filter(({ block }) => block === lines[place].block);
  return place < LAST_LINE_OF_HEADER && below.filter(beginsWithAmount).length >= FEWEST_INGREDIENTS;
}

/** Leaves out what doesn't belong to the recipe. */
export function withoutAsides(lines: Line[]): Line[] {
  /** A heading is about all that follows in its column, and a name about a single paragraph. */
  let aside: 'column' | 'paragraph' | undefined;
  const areBullets = lines.filter(({ hasAsterisk }) => hasAsterisk).length >= FEWEST_BULLETS;
  const firstStep = lines.findIndex(beginsWithInstruction);
  const isFootnote = (line: Line, place: number) =>
    line.hasAsterisk &&
    !areBullets &&
    !beginsWithAmount(line) &&
    firstStep >= 0 &&
    place > firstStep;
  return lines.filter((line, place) => {
    const above = lines[place - 1];
    const isNextColumn = above?.block !== line.block;
    const isFarther = () => line.top - above.top > 1.25 * usualDistanceIn(columnOf(line, lines));
    const isNextStep = hasNumber(line) && /^[A-Z]/.test(withoutNumber(line.text));
    if (isNextColumn || isHeading(line) || (aside === 'paragraph' && (isFarther() || isNextStep))) {
      aside = undefined;
    }
    const isInText = () => !isNextColumn && !isFarther() && isInParagraph(place, lines);
    const isNamed = NAMED.test(line.text) || NAMED_IN_CAPITALS.test(line.text);
    const isAside = HEADING.test(line.text) && !isNameOfApplication(place, lines);
    if (isAside || AFTER_RECIPE.test(line.text)) aside = 'column';
    else if (!aside && isNamed && !isInText()) {
      aside = 'paragraph';
    } else if (isFootnote(line, place)) aside = 'paragraph';
    const isOther = OF_WEBSITE.test(line.text) || WITH_CODE.test(line.text);
    return !aside && !areNutrients(line) && !isOther && !isFooter(line, lines);
  });
}
