import { type Content, type Food, withBroader } from './catalog.ts';
import { absentIn, withoutClaims } from './claims.ts';
import {
  allExcept,
  allIn,
  asSeasoned,
  contentsInPlaceOfGrain,
  contentsWithout,
  EVERYTHING,
  hiddenIn,
  isElsewhere,
  mentionedIn,
} from './contents.ts';
import { withoutBrand } from './contentsOfBrand.ts';
import { foodsNamedIn, headOf } from './foodAtPhraseEnd.ts';
import { isHarmless, isHarmlessInFront } from './harmlessWords.ts';
import { isAboutTool, isHeading, isListedItself, isPartOfDish } from './noIngredients.ts';
import { contentsInForeignWords, withoutElisions } from './otherLanguages.ts';
import { type Phrase, phrasesOf } from './phrases.ts';
import { withSharedHead } from './recogniser.ts';
import { isForeign } from './spelling.ts';
import { addedToMake, isRareFood, TELLING_ALONE } from './tellingWords.ts';
import { wordsOf } from './words.ts';

/**
 * Returns the phrase that tells the food. Others only say how it is prepared, unless there is
 * nothing else: "reserved cooking liquid".
 */
const tellingPhrase = (phrases: readonly Phrase[]) =>
  (phrases.find(({ words }) => !words.every(isHarmlessInFront)) ?? phrases[0])?.words ?? [];

/** "200 g skirret, peeled", "pork sausage casings" */
function isAboutRareFood(words: readonly string[]) {
  const end = words.findLastIndex(word => !isHarmless(word)) + 1;
  // "Moringa leaves" are known by this name, "ewedu leaves" without the leaves.
  return words.some(
    (_, start) =>
      !words.slice(0, start).some(isForeign) &&
      (isRareFood(words.slice(start)) || isRareFood(words.slice(start, end))),
  );
}

/**
 * Returns what is in something that the catalog lacks, but that is made of a food: "apricot puree",
 * "moringa powder".
 */
function contentsOfMade(words: readonly string[]): readonly Content[] | undefined {
  const added = addedToMake(words.at(-1) ?? '');
  const materials = words.slice(0, -1);
  const material = headOf(materials);
  const isKnown = material !== undefined || isAboutRareFood(materials);
  return added && isKnown ? [...(material ? allIn(material) : []), ...added] : undefined;
}

/** Returns what a word tells that is alone with its amount, as in "1 fryer, cut up". */
function contentsToldAlone(words: readonly string[]) {
  const essential = words.filter(word => !isHarmless(word));
  return TELLING_ALONE.get(essential.length > 0 ? essential.join(' ') : (words.at(-1) ?? ''));
}

/**
 * With one of these in front, a food belongs to the ingredient: "2 eggs, and the white of another".
 */
const BELONGING = new Set([',', 'and', 'or', 'plus', 'from']);

/**
 * Leaves out what the cook does with an ingredient: "flour, to thicken the soup", "lemons, to
 * serve with the fish". What has an article is in the list itself. "Bread, to serve with
 * cheese" needs cheese.
 */
function withoutPurposes(phrases: readonly Phrase[]): Phrase[] {
  const ingredient = phrases.findIndex(({ words }) => foodsNamedIn(words).length > 0);
  const isPurpose = ({ words: [first] }: Phrase, place: number) => {
    const { next = ',' } = phrases[place - 1] ?? {};
    const isSaid = next === 'to' || (first === 'the' && !BELONGING.has(next));
    return isSaid && ingredient >= 0 && ingredient < place;
  };
  return phrases.map((phrase, place) =>
    isPurpose(phrase, place) ? { ...phrase, words: [] } : phrase,
  );
}

/**
 * Returns the foods that a line of a recipe names besides its own, such as celery in "1 onion and 2
 * celery stalks". Nobody needs what follows "or".
 */
export function foodsBeside(text: string, food?: Food) {
  const known = food ? withBroader(food) : [];
  // "Olive or canola oil" contains no olives.
  const ownWords = food ? wordsOf(food.name) : [];
  return withoutPurposes(phrasesOf(text))
    .filter((phrase, place, all) => !isElsewhere(phrase, all[place - 1]))
    .filter((_, place, all) => all[place - 1]?.next !== 'or')
    .flatMap(({ words }) => {
      const telling = withoutClaims(words);
      const start = telling.findIndex(word => !isHarmlessInFront(word));
      // The cloves in "2 cloves garlic" are an amount.
      const amounts = foodsNamedIn(telling.slice(0, start));
      return start < 0 ? [] : foodsNamedIn(telling).filter(other => !amounts.includes(other));
    })
    .filter(other => !known.includes(other))
    .filter(({ name }) => !wordsOf(name).every(word => ownWords.includes(word)));
}

type LineContents = {
  /**
   * What it names, including what only some makers add and what is only mentioned, as in
   * "almond-crusted cod".
   */
  contained: readonly Content[];
  /** What else could be in it, because nobody recognises its food. */
  unsure: readonly Content[];
};

/** Returns what a line of a recipe may contain. */
export function contentsOfLine(text: string, food?: Food): LineContents {
  const { rest, ...brand } = withoutBrand(withoutElisions(text), food);
  const phrases = withSharedHead(withoutPurposes(phrasesOf(rest)));
  // Only a claim in the first phrase is about the food itself.
  const denied = [...brand.denied, ...absentIn(phrases[0]?.words ?? [])];
  const mentioned = [
    ...allExcept(brand.contained, denied),
    ...allExcept(mentionedIn(phrases, food && withBroader(food)), brand.denied),
    ...contentsInForeignWords(text),
  ];
  if (food) {
    const unsure = allExcept(hiddenIn(phrases, food), denied);
    const contained = [
      ...contentsWithout(asSeasoned(food, phrases), denied),
      ...allExcept(contentsInPlaceOfGrain(food, phrases), denied),
    ];
    return { contained: [...contained, ...mentioned], unsure };
  }
  if (isAboutTool(text) || isPartOfDish(text)) {
    return { contained: mentionedIn(phrases.slice(1)), unsure: [] };
  }
  const telling = tellingPhrase(phrases);
  if (isHeading(text) || isListedItself(text) || isAboutRareFood(telling)) {
    return { contained: mentioned, unsure: [] };
  }
  const made = contentsOfMade(telling) ?? contentsToldAlone(telling);
  if (made) return { contained: [...allExcept(made, denied), ...mentioned], unsure: [] };
  return { contained: mentioned, unsure: allExcept(EVERYTHING, denied) };
}
