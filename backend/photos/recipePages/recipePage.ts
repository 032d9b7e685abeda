import type { Row } from '../letters/words.ts';
import { withoutAsides } from './asides.ts';
import { completeRows } from './completeRows.ts';
import { isHandwritten } from './doubts.ts';
import { ingredientsIn } from './ingredientTexts.ts';
import {
  beginsWithAmount,
  hasWord,
  isFact,
  isHeading,
  isInCapitals,
  isNameOfPart,
  isStepsHeading,
} from './lineMeanings.ts';
import { partsByForm } from './pageForm.ts';
import { partsOf } from './pageParts.ts';
import { titleOf } from './pageTitle.ts';
import { type Line, lineOf } from './printedLines.ts';
import { mainRecipeOn } from './recipesOnPage.ts';
import { stepsIn } from './stepTexts.ts';

/** What the page of a cookbook says. */
export type RecipePage = {
  title?: string;
  servings?: number;
  ingredients: string[];
  /** Those that may be other ones on the page. */
  doubtfulIngredients: string[];
  steps: string[];
};

/** "For the sauce", "Make the sauce", "Dry ingredients" */
const SUBHEADING =
  /^\W*(for|to) (the )?\w+( \w+){0,3}[.;]?$|^make the \w+( \w+)?$|^(main|other|dry|wet|additional|sauce) ingredients$|:$/i;

/** "sauce" continues "1 cup soy". */
const isSubheading = (line: Line) =>
  /^\P{L}*\p{Lu}/u.test(line.text) && (SUBHEADING.test(line.text) || isNameOfPart(line));

const isRemark = (line: Line) => isInCapitals(line) && !beginsWithAmount(line);

/** Above the "Topping", the first group is often called like the dish: "Biscuits". */
function withoutOwnName(lines: Line[], hasGroups: boolean, title: string) {
  const [first] = lines;
  const isName =
    hasGroups &&
    first &&
    !beginsWithAmount(first) &&
    title.toLowerCase().includes(first.text.toLowerCase());
  return isName ? lines.slice(1) : lines;
}

const SERVINGS =
  /(?<=\b(serves|servings|makes|yields?):? )\d+|\b\d+(?= (servings|portions|people)\b)/i;

/**
 * Leaves out headings and facts, and in a text with small letters also what is in capitals:
 * "PANTRY".
 */
function onlyTexts(lines: Line[]) {
  const isOther = (line: Line) => isHeading(line) || isSubheading(line) || isFact(line);
  const texts = lines.filter(line => hasWord(line) && !isOther(line));
  const areInCapitals = texts.filter(isRemark).length > texts.length / 2;
  return areInCapitals ? texts : texts.filter(line => !isRemark(line));
}

/** "Instructions: Toss the wings" */
const withoutHeading = (step: string) =>
  step.replace(/^(\p{L}+):\s*/u, (inFront, word) =>
    isStepsHeading({ text: word }) ? '' : inFront,
  );

export function recipeIn(rows: Row[]): RecipePage {
  const page = withoutAsides(completeRows(rows).map(lineOf));
  const lines = mainRecipeOn(page, partsOf(page));
  const parts = partsOf(lines);
  const { ingredients, steps } = partsByForm(lines, parts);
  const title = titleOf(lines, [...ingredients, ...steps]);
  const hasGroups = lines.some(
    (line, place) =>
      parts[place] === 'ingredient' &&
      hasWord(line) &&
      !isHeading(line) &&
      (SUBHEADING.test(line.text) || isNameOfPart(line)),
  );
  // "I usually double the recipe!" was written below the list.
  const listed = onlyTexts(ingredients).filter(({ text }) => !text.endsWith('!'));
  const read = ingredientsIn(withoutOwnName(listed, hasGroups, title));
  const isHard = isHandwritten(lines);
  const [servings] = lines.flatMap(({ text }) => text.match(SERVINGS)?.find(Number) ?? []);
  return {
    // Of a handwritten title, often only a few letters are right.
    title: (!isHard && title) || undefined,
    servings: servings ? Number(servings) : undefined,
    ingredients: read.map(({ text }) => text),
    doubtfulIngredients: read
      .filter(({ isDoubtful }) => isDoubtful || isHard)
      .map(({ text }) => text),
    steps: stepsIn(onlyTexts(steps)).map(withoutHeading).filter(Boolean),
  };
}
