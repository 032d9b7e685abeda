import { isAmountOdd, isHardToRead } from './doubts.ts';
import { ingredientBeginnings } from './ingredientBeginnings.ts';
import { ingredientsInList } from './lineMeanings.ts';
import { withLikelyAmounts } from './misreadAmounts.ts';
import type { Line } from './printedLines.ts';
import { joinedText, linesOfTexts } from './wrappedLines.ts';

/** Corrects what is often misread at the beginning of an ingredient. */
const ingredient = (text: string) =>
  text
    .replace(/^[^\p{L}\p{N}½¼¾(]+/u, '')
    // A box to tick
    .replace(/^[0O] (?=\S)/, '')
    // The sign of a trademark
    .replace(/ ?\?/g, '')
    // "l cup", "Itbsp", "I/2 cup"
    .replace(/^[Il|](?=\s|(cup|tsp|tbsp|teaspoon|tablespoon|lb|k?g|ml|large|small|medium)\b)/i, '1')
    .replace(/(?<=^(\d )?)[Il|](?=\/\d)/, '1')
    .replace(/^[Il|](?=\d\/\d)/, '1 ')
    .replace(/^[Il](?=eggs?\b)/, '1 ')
    // "1 lemon", "1 jalapeño": no word begins like this.
    .replace(/^l(?=[b-df-hj-np-tv-xz])/, '1 ')
    // "V4 cup", "1 y2 cups", and the "4" of a hand
    .replace(/(?<=^(\d )?)[VvYy](?=[24] )/, '1/')
    .replace(/^y(?= )/, '4')
    // "o.50 tsp"
    .replace(/^o(?=\.\d)/i, '0')
    // "1 /2 teaspoons", "1 /2 c.", "1/ 2 cup", "11/2 cups", "2eggs"
    .replace(/(?<=^\d )(?=\/[234] \p{L}+s\b)/u, '1')
    .replace(/^(\d) (?=\/[234] )/, '$1')
    .replace(/^(\d\/) (?=\d )/, '$1')
    // "1/2 /2 teaspoon"
    .replace(/^(\d\/\d) \/\d(?= \p{L})/u, '$1')
    .replace(/^(\d)(?=\d\/\d)/, '$1 ')
    .replace(/^(\d+)(?=\p{L}{3})/u, '$1 ')
    // "1. egg", "1/2 eggs"
    .replace(/^(\d+)\. (?=\p{Ll})/u, '$1 ')
    .replace(/^1\/(?=[234] eggs\b)/, '')
    // The letters "fl" are often printed as one.
    .replace(/(?<=\p{L} )(?<!\b(in|into|for) )four\b/u, 'flour')
    // "120z", "128-oz. can", "2 thsp", "2 Ib"
    .replace(/(?<=^\d+)0z\b/, ' oz')
    .replace(/^(\d)(?=(14|15|28)(\.\d)?[- ]?(oz|ounce)\b)/, '$1 ')
    .replace(/\bthsp\b/, 'tbsp')
    .replace(/(?<=^\d+ )Ib\b/, 'lb');

/** Brackets close within so many lines. */
const LONGEST_BRACKETS = 3;

/** Joins what stands in brackets: "Herbs (2 sprigs", "parsley, 1 bay leaf, 1", "tsp. thyme)". */
function withWholeBrackets(texts: Line[][]) {
  const whole: Line[][] = [];
  texts.forEach((text, place) => {
    const above = whole.at(-1);
    const isOpen = above && /\([^)]*$/.test(joinedText(above));
    const next = texts
      .slice(place, place + LONGEST_BRACKETS)
      .map(joinedText)
      .join(' ');
    if (isOpen && /^[^(]*\)/.test(next)) above.push(...text);
    else whole.push([...text]);
  });
  return whole;
}

const NUMBER_IN_LIST = /^([\dIl]{1,2})[.)] ?(?=\S)/;
const FEWEST_NUMBERED = 3;
const MOSTLY = 0.6;

/** Leaves out the numbers of a list, of which some may be misread: "1) 1 cup rice", "2) 4 cups milk". */
function withoutNumbers(texts: Line[][]) {
  const numbered = texts.filter(
    ([first], place) => Number(first.text.match(NUMBER_IN_LIST)?.[1]) === place + 1,
  );
  return numbered.length < Math.max(FEWEST_NUMBERED, MOSTLY * texts.length)
    ? texts
    : texts.map(([first, ...others]) => [
        { ...first, text: first.text.replace(NUMBER_IN_LIST, '') },
        ...others,
      ]);
}

/** An ingredient, and whether the page may say something else. */
type ReadIngredient = { text: string; isDoubtful: boolean };

export function ingredientsIn(lines: Line[]): ReadIngredient[] {
  const whole = withWholeBrackets(linesOfTexts(lines, ingredientBeginnings(lines)));
  const read = withoutNumbers(whole).flatMap(ofIngredient =>
    ingredientsInList(joinedText(ofIngredient)).map(text => ({
      text: ingredient(text),
      isDoubtful: isHardToRead(ofIngredient),
    })),
  );
  const texts = withLikelyAmounts(read.map(({ text }) => text));
  return read.map(({ text, isDoubtful }, place) => ({
    text: texts[place],
    isDoubtful: isDoubtful || texts[place] !== text || isAmountOdd(text),
  }));
}
