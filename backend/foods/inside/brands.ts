import { memoize } from '../../core/memoize.ts';
import { type Food, foodWithName, isWithinName, WORDS_OF_FOODS, withBroader } from './catalog.ts';
import { soundsLikeOneOf } from './misheardWords.ts';
import { listOf, sectionsOf } from './textFiles.ts';
import { plainText, wordsOf } from './words.ts';

export type Brand = {
  /** The food that the brand stands for. Makers of many foods stand for none. */
  food?: Food;
  /** Set if the brand makes no other food. */
  isOnlyThis?: boolean;
  /** The foods and, behind a slash, the shelves of a maker of several foods. */
  range?: string[];
};

function brandsIn(heading: string, line: string): { names: string; brand: Brand } {
  if (heading === 'makers of several foods') {
    const [names, foods] = line.split(': ');
    const range = listOf(foods);
    return { names, brand: { food: foodWithName(range[0]), range } };
  }
  const [names, food] = line.split(': ').toReversed();
  const isOnlyThis = heading !== 'brands known for a food';
  return { names, brand: { food: food ? foodWithName(food) : undefined, isOnlyThis } };
}

const named = sectionsOf('brands.txt').flatMap(({ heading, lines }) =>
  lines.flatMap(line => {
    const { names, brand } = brandsIn(heading, line);
    return listOf(names).map(name => ({ words: wordsOf(name), brand: { ...brand } }));
  }),
);

/**
 * Names are compared without spaces. Many shops leave out the "&", too: "Ben Jerry's". "A&W" would
 * be nothing without it.
 */
function keyOf(words: readonly string[]) {
  const others = words.filter(word => word !== 'and');
  const isWhole =
    words[0] === 'and' || words.at(-1) === 'and' || others.some(one => one.length < 2);
  return (isWhole ? words : others).join('');
}

/** Many titles leave out the article: "Laughing Cow", "Collective Straight Up". */
const withoutArticle = ([first, ...others]: readonly string[]) =>
  first === 'the' && others.length > 1 ? others : [first, ...others];

/** The brands in `brands.txt`, whose beginning explains it. */
const BRANDS = new Map<string, Brand>(
  named.flatMap(({ words, brand }) =>
    [withoutArticle(words), words].map(one => [keyOf(one), brand] as const),
  ),
);

/** Shorter names are too like other words. */
const SHORTEST_MISSPELT = 6;

const namesByInitial = memoize(() =>
  Map.groupBy(
    [...BRANDS.keys()].filter(name => name.length >= SHORTEST_MISSPELT),
    name => name[0],
  ),
);

/** Returns the brand that sounds like a misspelt one: "cheeros", "hagen daz". */
export const brandHeard = memoize((written: string) => {
  const name = wordsOf(written).join('');
  return name.length >= SHORTEST_MISSPELT
    ? soundsLikeOneOf(name, namesByInitial().get(name[0]) ?? [])
    : undefined;
});

/** A line of products belongs to its maker's range: "Pillsbury Grands Cinnamon Rolls". */
for (const { words, brand } of named) {
  for (let length = words.length - 1; length > 0 && brand.food && !brand.range; length--) {
    brand.range = BRANDS.get(keyOf(words.slice(0, length)))?.range;
  }
}

/** Returns whether a maker of several foods makes this one, or a kind of it. */
export const isMadeBy = ({ range = [] }: Brand, food: Food) =>
  range.includes(`/${food.section.subcategory}`) ||
  withBroader(food).some(({ name }) => range.includes(name));

/** The number of words in the longest name. */
const LONGEST = 6;

type Word = { word: string; start: number; end: number };

const wordsWithPlaces = (text: string): Word[] =>
  Array.from(text.matchAll(/[\p{L}\p{N}]+|&/gu), ({ 0: written, index }) => ({
    // "Cookies 'n' Creme"
    word: written === 'n' ? 'and' : wordsOf(written)[0],
    start: index,
    end: index + written.length,
  }));

/** Returns the brand with the longest name at the beginning of some words, and where it ends. */
function brandAtStart(words: readonly Word[]) {
  for (let length = Math.min(words.length, LONGEST); length > 0; length--) {
    const brand = BRANDS.get(keyOf(words.slice(0, length).map(({ word }) => word)));
    if (brand) return { brand, length, end: words[length - 1].end };
  }
  return undefined;
}

/**
 * Returns whether a brand's last word begins a food's name: "Barney Almond Butter" is almond
 * butter, although "Barney Almond" is the brand. It doesn't if it ends another food's name.
 */
const beginsName = (last: string, next: string, before: string) =>
  foodWithName([last, next]) && !(WORDS_OF_FOODS.has(before) && foodWithName([before, last]));

/** These behind a brand make another maker: "Walker Brothers" bake no crisps. */
const OTHER_MAKER =
  /^(bro|brother|son|brewing|brewery|cellar|creek|estate|nutrition|ridge|river|valley|vineyard|winery)$/;

const isOtherMaker = ([next, second]: readonly Word[]) =>
  [next?.word, next?.word === 'and' && second?.word].some(word => word && OTHER_MAKER.test(word));

/** Babies from "6+ months", but not "6 Month Manchego". */
const AGED = /(?<!\b(from|over|stage) )\b\d+ months?\b(?! ?\+)/g;

/** "Campbell's SpaghettiOs" and "Kellogg's Eggo" name the maker first, then what it makes. */
const isRangeOf = (maker: Brand, { food, range }: Brand) =>
  (food && isMadeBy(maker, food)) || (!maker.food && range);

/**
 * Returns the first brand in a title that stands for a food, and the title without it and without
 * makers of many foods. Other brands are tastes, as in "Ice Cream with Oreos".
 */
export const brandIn = memoize((title: string): { brand?: Brand; rest: string } => {
  const text = plainText(title).replace(AGED, ' ');
  const words = wordsWithPlaces(text.split(/\bwith\b/)[0]);
  const written = words.map(({ word }) => word);
  let brand: Brand | undefined;
  let rest = text;
  for (let place = 0; place < words.length; place++) {
    const named = brandAtStart(words.slice(place, place + LONGEST));
    if (!named || (named.length === 1 && isWithinName(written, place))) continue;
    const isKnown =
      (named.brand.food || named.brand.range) && !isOtherMaker(words.slice(place + named.length));
    // "Shapes Barbecue – Arnott's" names the maker last.
    const isMakerOfFirst = brand && isRangeOf(named.brand, brand);
    if (isKnown && !isMakerOfFirst) {
      if (brand && !isRangeOf(brand, named.brand)) continue;
      brand = { ...named.brand, range: named.brand.range ?? brand?.range };
    }
    const [before, last, next] = words.slice(place + named.length - 2);
    const { start } = words[place];
    const isShared = named.length > 1 && next && beginsName(last.word, next.word, before.word);
    const end = isShared ? last.start : named.end;
    // Spaces keep the places of all other words.
    rest = rest.slice(0, start) + ' '.repeat(end - start) + rest.slice(end);
    place += named.length - 1;
  }
  return { brand, rest };
});

/** Returns whether a text is only a brand's name: "Trader Joe's". */
export const isBrand = (text: string) => /\p{L}/u.test(text) && !/\w/.test(brandIn(text).rest);
