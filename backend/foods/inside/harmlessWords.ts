import { WORDS_OF_FOODS } from './catalog.ts';
import { sectionsOf } from './textFiles.ts';
import { wordsOf } from './words.ts';

const { 'amounts in front': amountsInFront, ...others } = Object.fromEntries(
  sectionsOf('harmless.txt').map(({ heading, lines }) => [heading, wordsOf(lines.join(' '))]),
);

const ANYWHERE: ReadonlySet<string> = new Set(Object.values(others).flat());
const IN_FRONT: ReadonlySet<string> = new Set(amountsInFront);

/**
 * Recognises verbs by their endings, since there are too many to list: "spiralized", "debearded".
 */
export const isDoneToFood = (word: string) =>
  /^(?!.*(seed|weed|flavou?red|candied|creamed|corned|breaded|battered|crumbed)$)[a-z]{3,}ed$/.test(
    word,
  );

/** "Thoroughly" and "gently", but not the cheese "Caerphilly" */
const isManner = (word: string) => /^[a-z]{5,}ly$/.test(word) && !WORDS_OF_FOODS.has(word);

export const HARMLESS_WORDS: ReadonlySet<string> = new Set([...ANYWHERE, ...IN_FRONT]);

/** Returns whether a word may stand in front of a food's name or behind it. */
export const isHarmless = (word: string) =>
  ANYWHERE.has(word) || isDoneToFood(word) || isManner(word);

/** Returns whether a word may stand in front of a food's name. */
export const isHarmlessInFront = (word: string) => isHarmless(word) || IN_FRONT.has(word);
