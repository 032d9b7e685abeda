import { memoize } from '../../core/memoize.ts';
import { ALLERGENS, type Diet } from '../../schema/words.ts';
import { brandIn } from './brands.ts';
import { type Content, type Food, foodWithName, WORDS_OF_FOODS, withBroader } from './catalog.ts';
import { absentIn, FLESH, FROM_ANIMALS, withoutClaims } from './claims.ts';
import { foodsNamedIn, headOf } from './foodAtPhraseEnd.ts';
import { isHarmless, isHarmlessInFront } from './harmlessWords.ts';
import { categoryOfNoFood } from './noFood.ts';
import { isAboutTool, isHeading, isListedItself, isPartOfDish } from './noIngredients.ts';
import { contentsInForeignWords, withoutElisions } from './otherLanguages.ts';
import { type Phrase, packingIn, phrasesOf } from './phrases.ts';
import { isFromReceipt, writtenOut } from './receipts.ts';
import { withSharedHead } from './recogniser.ts';
import { isForeign, partsOfCompound } from './spelling.ts';
import {
  addedToMake,
  contentsToldBy,
  isRareFood,
  TELLING_ALONE,
  TELLING_OF_PRODUCTS,
} from './tellingWords.ts';
import { plainText, wordsOf } from './words.ts';

/** What food may contain that nobody recognises. */
export const EVERYTHING: readonly Content[] = [...ALLERGENS, 'Meat', 'Animal'];

const allExcept = (contents: readonly Content[], denied: readonly Content[]) =>
  contents.filter(content => !denied.includes(content));

/** Returns what is in a food, including what only some makers add. */
export const allIn = ({ contains, mayContain }: Food) => [...contains, ...mayContain];

/** What takes the place of milk, eggs and meat in vegan food. */
const IN_REPLACEMENTS: readonly Content[] = ['Soybeans', 'Tree Nuts', 'Wheat'];

/** Returns what is in a food that is said to be free of something: "vegan cheesecake". */
function contentsWithout(food: Food, denied: readonly Content[]) {
  const isReplaced = food.contains.some(
    content => denied.includes(content) && FROM_ANIMALS.includes(content),
  );
  return allExcept([...allIn(food), ...(isReplaced ? IN_REPLACEMENTS : [])], denied);
}

/**
 * Returns everything that a phrase mentions, except what it denies itself: "dairy-free cream". Known
 * foods are left out, because "frozen pizza" tells less of a product than "Margherita".
 */
function contentsIn(words: readonly string[], known: readonly Food[]) {
  const telling = withoutClaims(words);
  const mentioned = foodsNamedIn(telling).filter(food => !known.includes(food));
  return allExcept(
    [...mentioned.flatMap(allIn), ...contentsToldBy(telling.flatMap(partsOfCompound))],
    absentIn(words),
  );
}

/**
 * Returns what else a dish may hold that is mixed or filled with anything, if its name doesn't tell
 * with what: "salad", "kani salad", "gua bao". In front of other foods, an unknown word is mostly a sort
 * or a maker: "hakurei turnips".
 */
function hiddenIn(phrases: readonly Phrase[], food: Food): readonly Content[] {
  const isFilled = food.section.category === 'Meal' && food.mayContain.includes('Meat');
  const general = wordsOf(food.name).at(-1);
  const isUnexplained = ({ words }: Phrase) =>
    foodsNamedIn(words).includes(food) &&
    (words.some(isForeign) || words.filter(word => !isHarmless(word)).join() === general);
  return isFilled && phrases.some(isUnexplained) ? EVERYTHING : [];
}

const SALTED = new Set(['salt', 'salted', 'unsalted']);
/** "Lay's Classic" */
const ONLY_SALTED = new Set([...SALTED, 'classic', 'plain']);
/** These snacks hold milk, wheat or soy only in their seasoning, and salt is none. */
const IN_NAMES_OF_SALTED = new Set('sea kettle crisps chips potato tortilla popcorn'.split(' '));
const SALTED_SNACKS = new Set(['potato chips', 'tortilla chips', 'popcorn']);

/** Returns a food without what only some makers add to it, if it is a snack that tastes only of salt. */
function asSeasoned(food: Food, phrases: readonly Phrase[]): Food {
  const words = phrases.flatMap(phrase => phrase.words);
  const isOnlySalted =
    SALTED_SNACKS.has(food.name) &&
    words.some(word => ONLY_SALTED.has(word)) &&
    words.every(word => ONLY_SALTED.has(word) || IN_NAMES_OF_SALTED.has(word) || isHarmless(word));
  return isOnlySalted ? { ...food, mayContain: [] } : food;
}

/**
 * Returns the phrase that tells the food. Others only say how it is prepared, unless there is nothing
 * else: "reserved cooking liquid".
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

/** What follows these isn't in the food: "oil for the chicken", "free from nuts". */
const ELSEWHERE = new Set(['for', 'into', 'without']);

/**
 * Returns whether a phrase names what isn't in this food: "cauliflower, cut into steaks",
 * "vegetable broth (not chicken)".
 */
const isElsewhere = ({ words: [first] }: Pick<Phrase, 'words'>, before?: Phrase) =>
  first === 'not' ||
  ELSEWHERE.has(before?.next ?? '') ||
  (before?.next === 'from' && before.words.at(-1) === 'free');

/** Returns what the phrases mention in addition to the known foods. */
const mentionedIn = (phrases: readonly Phrase[], known: readonly Food[] = []) =>
  phrases
    .map(({ words }, place) => ({ words, before: phrases[place - 1] }))
    .filter(({ words, before }) => !isElsewhere({ words }, before))
    // "Corn or flour tortillas", "gluten-free or regular flour", "rice and pasta"
    .flatMap(({ words, before }) =>
      contentsIn(words, ['or', 'and'].includes(before?.next ?? '') ? [] : known),
    );

/** With one of these in front, a food belongs to the ingredient: "2 eggs, and the white of another". */
const BELONGING = new Set([',', 'and', 'or', 'plus', 'from']);

/**
 * Leaves out what the cook does with an ingredient: "flour, to thicken the soup", "lemons, to serve with the
 * fish". What has an article is in the list itself. "Bread, to serve with cheese" needs cheese.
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

/**
 * Returns a text without its brand, and what the brand tells: M&M's are candy, and what Daiya makes
 * contains no milk. "Hershey's" tells nothing, because it makes several foods.
 */
function withoutBrand(text: string, food?: Food) {
  const { brand, rest } = brandIn(text);
  if (rest === plainText(text)) return { rest: text, contained: [], denied: [] };
  const others = wordsOf(rest);
  const name = wordsOf(text).filter(word => !others.includes(word));
  // "Jimmy Dean Sausage", unlike the names of makers
  const isTelling =
    brand?.isOnlyThis || name.some(word => WORDS_OF_FOODS.has(word) && foodWithName([word]));
  // Mission makes tortillas, but no wheat is in its corn tortillas.
  const isMoreExact = food && brand?.food && withBroader(food).includes(brand.food);
  // Bega mostly makes cheese, but "Bega Crunchy" is peanut butter.
  const isUnnamed =
    food &&
    brand?.food === food &&
    foodsNamedIn(others).length === 0 &&
    // "Barilla No. 5"
    others.some(word => /^\p{L}{3}/u.test(word)) &&
    !others.some(word => SALTED.has(word));
  const mayBeMeant = isUnnamed
    ? (brand?.range ?? []).flatMap(name => foodWithName(name)?.contains ?? [])
    : [];
  return {
    rest,
    contained: [
      ...contentsToldBy(name),
      ...mayBeMeant,
      ...(brand?.food && isTelling && !isMoreExact ? allIn(brand.food) : []),
    ],
    denied: absentIn(name),
  };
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
    const contained = contentsWithout(asSeasoned(food, phrases), denied);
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

/** Categories of things that nobody eats, unlike vitamins. */
const NEVER_EATEN = new Set<string | undefined>([
  'Household Paper',
  'Household Cleaners',
  'Pets & Household',
]);

/**
 * Returns everything that a product may contain by its title, which can mention more than its
 * food: "Greek Yogurt with Almonds".
 */
export const contentsOfProduct = memoize((title: string, foodName: string): readonly Content[] => {
  const food = foodWithName(foodName);
  const { rest, ...brand } = withoutBrand(isFromReceipt(title) ? writtenOut(title) : title, food);
  const phrases = phrasesOf(rest, { isTitle: true });
  const denied = [...brand.denied, ...phrases.flatMap(({ words }) => absentIn(words))];
  const mentioned = [
    ...mentionedIn(phrases, food && withBroader(food)),
    ...contentsInForeignWords(title),
    ...phrases.flatMap(({ words }) => contentsToldBy(words, TELLING_OF_PRODUCTS)),
    // "Rice in Chicken Broth", "Chips Cooked in Peanut Oil"
    ...contentsIn(packingIn(rest), []),
    ...(food ? hiddenIn(phrases, food) : []),
  ];
  if (!food) {
    const isNeverEaten = mentioned.length === 0 && NEVER_EATEN.has(categoryOfNoFood(title));
    return isNeverEaten ? [] : allExcept(EVERYTHING, denied);
  }
  return [
    ...contentsWithout(asSeasoned(food, phrases), denied),
    ...allExcept([...brand.contained, ...mentioned], denied),
  ];
});

export const allergensAmong = (contents: readonly Content[]) =>
  ALLERGENS.filter(allergen => contents.includes(allergen));

export function plantDietsFor(contents: readonly Content[]): Diet[] {
  if (contents.some(content => FLESH.includes(content))) return [];
  return contents.some(content => FROM_ANIMALS.includes(content))
    ? ['Vegetarian']
    : ['Vegetarian', 'Vegan'];
}
