import { type Food, foodWithName, WORDS_OF_FOODS } from './catalog.ts';
import { listOf, sectionsOf } from './textFiles.ts';
import { plainText, wordsOf } from './words.ts';

export type Brand = {
  /** The food that the brand stands for. Makers of many foods stand for none. */
  food?: Food;
  /** Set if the brand makes no other food. */
  isOnlyThis?: boolean;
};

/** The brands in `brands.txt`, whose beginning explains it, by their names without spaces. */
const BRANDS = new Map<string, Brand>(
  sectionsOf('brands.txt').flatMap(({ heading, lines }) =>
    lines.flatMap(line => {
      const [names, food] = line.split(': ').toReversed();
      const brand = {
        food: food ? foodWithName(food) : undefined,
        isOnlyThis: heading !== 'brands known for a food',
      };
      return listOf(names).map(name => [wordsOf(name).join(''), brand] as const);
    }),
  ),
);

/** The number of words in the longest name. */
const LONGEST = 6;

type Word = { word: string; start: number; end: number };

const wordsWithPlaces = (text: string): Word[] =>
  Array.from(text.matchAll(/[\p{L}\p{N}]+|&/gu), ({ 0: written, index }) => ({
    word: wordsOf(written)[0],
    start: index,
    end: index + written.length,
  }));

/** Returns the brand with the longest name at the beginning of some words, and where it ends. */
function brandAtStart(words: readonly Word[]) {
  for (let length = Math.min(words.length, LONGEST); length > 0; length--) {
    const name = words.slice(0, length).map(({ word }) => word);
    const brand = BRANDS.get(name.join(''));
    if (brand) return { brand, length, end: words[length - 1].end };
  }
  return undefined;
}

/**
 * Returns whether a brand's last word begins a food's name: "Barney Almond Butter" is almond butter,
 * although "Barney Almond" is the brand. It doesn't if it ends another food's name.
 */
const beginsName = (last: string, next: string, before: string) =>
  foodWithName([last, next]) && !(WORDS_OF_FOODS.has(before) && foodWithName([before, last]));

/** Babies from "6+ months", but not "6 Month Manchego". */
const AGED = /(?<!\b(from|over|stage) )\b\d+ months?\b(?! ?\+)/g;

/**
 * Returns the first brand in a title that stands for a food, and the title without it and without
 * makers of many foods. Other brands are tastes, as in "Ice Cream with Oreos".
 */
export function brandIn(title: string): { brand?: Brand; rest: string } {
  const text = plainText(title).replace(AGED, ' ');
  const words = wordsWithPlaces(text.split(/\bwith\b/)[0]);
  let brand: Brand | undefined;
  let rest = text;
  for (let place = 0; place < words.length; place++) {
    const named = brandAtStart(words.slice(place, place + LONGEST));
    if (!named || (brand && named.brand.food)) continue;
    if (named.brand.food) brand = named.brand;
    const [before, last, next] = words.slice(place + named.length - 2);
    const { start } = words[place];
    const isShared = named.length > 1 && next && beginsName(last.word, next.word, before.word);
    const end = isShared ? last.start : named.end;
    // Spaces keep the places of all other words.
    rest = rest.slice(0, start) + ' '.repeat(end - start) + rest.slice(end);
    place += named.length - 1;
  }
  return { brand, rest };
}
