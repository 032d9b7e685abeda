import { boundsOf } from '../letters/places.ts';
import { textOf, type Word } from '../letters/words.ts';
import type { Line } from './printedLines.ts';

/**
 * "1. Fry", "2) Fry", "Step 3 Fry", and "4 Fry", which can't be told from "4 Eggs" on its own. It may
 * be read as "1/8 Fry".
 */
const STEP_NUMBER =
  /^(?:\W\S? )?(?:(?:step|STEP|Step) ?)?([\dIl]{1,2}|\d\/\d(?= (?:[.)] )?\p{Lu})|\S(?=[.)])|(?=\)))(?:\s?[.):]\s*|\s+|(?<=\d)(?=\p{Lu}{3}))(?=\W?\p{L})/u;
/** But not "1) 2 cups flour" */
const SURE_STEP_NUMBER = /^((\W\S? )?(step ?[\dIl]{1,2}|[\dIl]{1,2}[.)](?! ?[\d½¼¾]))|\) )/i;

export const withoutNumber = (text: string) => text.replace(STEP_NUMBER, '');
export const hasNumber = ({ text }: Line) => STEP_NUMBER.test(text);
export const hasSureNumber = ({ text }: Line) => SURE_STEP_NUMBER.test(text);

/** A line in which a step begins, and the lines up to the next one. */
export type NumberedStep = { number: number; lines: Line[] };

const figureIn = (text: string) => text.match(STEP_NUMBER)?.[1];
const numberOf = (figure?: string) => Number(figure?.replace(/[Il]/g, '1'));
const beginsWithCapital = (text: string) => /^\P{L}*\p{Lu}/u.test(text);

/** Steps may stand in several rows, each of which goes on in the next column. */
function numberedInGrid(lines: Line[]) {
  const numbered = lines.filter(
    ({ text }, place) =>
      beginsWithCapital(withoutNumber(text)) && /[.!?:)]$/.test(lines[place - 1]?.text ?? '.'),
  );
  const numbers = new Map(numbered.map(line => [line, numberOf(figureIn(line.text))]));
  const found = [...numbers].filter(([, number]) => number > 0);
  const isWhole = new Set(found.map(([, number]) => number)).size === found.length;
  const isToLast = Math.max(...found.map(([, number]) => number)) === found.length;
  const isInOrder = found.every(([, number], place) => number === place + 1);
  return found.length > 2 && isWhole && isToLast && !isInOrder ? new Map(found) : undefined;
}

function numberedInOrder(lines: Line[]) {
  const numbered = new Map<Line, number>();
  let last = 0;
  for (const [place, line] of lines.entries()) {
    const figure = figureIn(line.text);
    const isAfterSentence = /[.!?]$/.test(lines[place - 1]?.text ?? '.');
    const isRepeated = last > 1 && numberOf(figure) === last && isAfterSentence;
    const isFar = last > 1 && numberOf(figure) > last + 2 && isAfterSentence && hasSureNumber(line);
    // "3. Bake" may be followed by "y. Serve", ") Serve", "3/4 . Serve", "3. Serve" or "9. Serve".
    const isMisread =
      figure === '' ||
      isRepeated ||
      isFar ||
      (last > 0 && figure?.includes('/')) ||
      (last > 1 && figure && /[^\dIl]/.test(figure));
    const number = isMisread ? last + 1 : numberOf(figure);
    const isSure = hasSureNumber(line) || beginsWithCapital(withoutNumber(line.text));
    const isNext = number === last + 1 && isAfterSentence;
    // One figure may not have been read. Each part of a dish may have a first step.
    const isInOrder = number > last && number <= last + 2;
    const isFirst = number === 1 && (hasSureNumber(line) || (isSure && isAfterSentence));
    if (!(isInOrder && (isSure || isNext)) && !isFirst) continue;
    last = number;
    numbered.set(line, number);
  }
  return numbered;
}

const withWords = (line: Line, words: Word[]): Line => ({
  ...line,
  ...boundsOf(words),
  words,
  text: textOf({ words }),
});

/** Parts lines in which the next step begins: "Fry the onion. 2. Add the rice." */
function partedAtNumbers(lines: Line[]): Line[] {
  let last = 0;
  /** A number at the end of a line belongs to the text below it. */
  let numberAbove: Word[] = [];
  return lines.flatMap((line, place) => {
    const words = [...numberAbove, ...line.words];
    numberAbove = [];
    const starts = [...words.keys()].filter(start => {
      const number = Number(words[start].text.match(/^(\d{1,2})[.)]?$/)?.[1]);
      const before = words[start - 1]?.text ?? lines[place - 1]?.text ?? '.';
      const behind = words[start + 1]?.text ?? lines[place + 1]?.text ?? '';
      const begins = /[.!?:)]$/.test(before) && /^\p{Lu}/u.test(behind);
      if (!begins || number !== last + 1) return false;
      last = number;
      return true;
    });
    const parts = [...new Set([0, ...starts])].map((start, part, all) =>
      words.slice(start, all[part + 1]),
    );
    if (starts.at(-1) === words.length - 1) numberAbove = parts.pop() ?? [];
    return parts.length > 1 || parts[0]?.length !== line.words.length
      ? parts.map(part => withWords(line, part))
      : line;
  });
}

/** Returns the steps if they are numbered. What stands above the first one isn't part of them. */
export function numberedSteps(printed: Line[]): NumberedStep[] {
  const lines = partedAtNumbers(printed);
  const grid = numberedInGrid(lines);
  const numbered = grid ?? numberedInOrder(lines);
  const steps: NumberedStep[] = [{ number: 0, lines: [] }];
  for (const line of lines) {
    const number = numbered.get(line);
    if (number) steps.push({ number, lines: [line] });
    else steps[steps.length - 1].lines.push(line);
  }
  const [above, first] = steps;
  const isSure = numbered.size > 1 || [...numbered.keys()].some(hasSureNumber);
  if (!isSure) return [];
  if (first.number === 1 || above.lines.length === 0) steps.shift();
  return grid ? steps.sort((one, other) => one.number - other.number) : steps;
}
