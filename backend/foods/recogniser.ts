import { type Food, foodWithName } from './catalog.ts';
import { HARMLESS, HARMLESS_IN_FRONT } from './harmlessWords.ts';
import { foodsNamedIn, headOf, nameEndingAt } from './heads.ts';
import { isNoFood } from './noFood.ts';
import { type Phrase, phrasesOf } from './phrases.ts';
import { isPrinted, writtenOut } from './receipts.ts';

// Which food is this? A text is cut into phrases; the first that isn't only about amounts has the answer, at its end:
// "small yellow onion, finely chopped" is about onions.

/** Says how much or how, such as "2 cups finely chopped". "Whole cloves" could, too, but nothing follows them. */
const isHarmless = ({ words, next }: Phrase) =>
  words.every(word => HARMLESS_IN_FRONT.has(word)) && !(next === ',' && headOf(words));

/** "Chicken or vegetable stock" begins with chicken stock. */
function sharedHead({ words, next }: Phrase, other: Phrase) {
  if (!['or', 'and'].includes(next)) return undefined;
  const first = words.filter(word => !HARMLESS.has(word));
  const own = headOf(words);
  const others = headOf(other.words);
  for (let start = 1; start < other.words.length; start++) {
    const food = foodWithName([...first, ...other.words.slice(start)]);
    if (food && !(own && food === others)) return food;
  }
  return undefined;
}

/** "Sour cream and onion chips" are chips: the onion belongs to them as much as the cream. */
function isPartOfNext({ next }: Phrase, { words }: Phrase) {
  const named = next === 'and' && nameEndingAt(words, words.length);
  return named && foodsNamedIn(words.slice(0, named.start)).length > 0;
}

/** "Beans, green" */
function turnedAround({ words, next }: Phrase, other: Phrase) {
  const isKind = next === ',' && !isHarmless(other);
  return isKind
    ? foodWithName([...other.words, ...words.filter(word => !HARMLESS.has(word))])
    : undefined;
}

/** "Juice of 1 lime", "shells from 2 pounds of shrimp", but "salsa of your choice" */
function isPartOfWhatFollows(phrases: readonly Phrase[], place: number) {
  let whole = place;
  while (['of', 'from'].includes(phrases[whole].next) && phrases[whole + 1]) {
    whole++;
    if (foodsNamedIn(phrases[whole].words).length > 0) return true;
  }
  return false;
}

/** The food that a line of a recipe, or what somebody typed, is about. */
export function foodIn(text: string): Food | undefined {
  const phrases = phrasesOf(text);
  const place = phrases.findIndex(
    (phrase, at) => !isHarmless(phrase) && !isPartOfWhatFollows(phrases, at),
  );
  if (place < 0) return undefined;
  const [phrase, following] = phrases.slice(place);
  if (!following) return headOf(phrase.words);
  if (isPartOfNext(phrase, following)) return headOf(following.words);
  return sharedHead(phrase, following) ?? turnedAround(phrase, following) ?? headOf(phrase.words);
}

export type ProductFood = {
  food: Food;
  /** Without this it is a suggestion: somebody has to look at it. */
  isSure: boolean;
};

/** What these taste of may stand behind them: "Greek Yogurt Vanilla". */
const COMES_IN_FLAVORS = new Set(
  `baby food, candy, coffee creamer, gum, ice cream, juice, kombucha, protein powder, protein shakes,
   ramen noodles, soup, sparkling water, sports drinks, tea, yogurt`.split(/,\s+/),
);
const FLAVORS = new Set(
  'beef, carrots, chicken, chocolate, ginger, honey, shrimp, spinach, vanilla extract'.split(', '),
);
const isFlavor = ({ name, section }: Food) =>
  FLAVORS.has(name) || ['Fruits', 'Fresh Herbs'].includes(section.subcategory);

/** "Sea Salt & Pepper Crackers with Cheese" is about the crackers: what stands before a comma, less what it is with. */
function subjectsOf(phrases: readonly Phrase[]) {
  const subjects: { words: string[]; named: Food[] }[] = [];
  let isSubject = true;
  let joined: string[] = [];
  for (const { words, next } of phrases) {
    joined.push(...words);
    if (next === 'and' || next === 'or') continue;
    if (isSubject) subjects.push({ words, named: foodsNamedIn(joined) });
    isSubject = next === ',';
    joined = [];
  }
  return subjects;
}

/** So many foods side by side are what something is made of: "Bean, Cheese, Rice, Salsa Wrap". */
const LIST_OF_FOODS = 3;

/** The food that a shop's product is, by its title or by what a receipt makes of it. */
export function foodOfProduct(title: string): ProductFood | undefined {
  const text = isPrinted(title) ? writtenOut(title) : title;
  if (isNoFood(text)) return undefined;
  const phrases = phrasesOf(text);
  // A phrase in which no food is named is the maker's, or praise.
  const subjects = subjectsOf(phrases).filter(({ named }) => named.length > 0);
  if (subjects.length === 0) return undefined;

  const [{ words, named }] = subjects;
  const head = headOf(words, { mayNameMaker: true });
  const flavored = named.find(food => COMES_IN_FLAVORS.has(food.name));
  if (flavored && (!head || isFlavor(head))) return { food: flavored, isSure: true };
  const isSure = head !== undefined && subjects.length < LIST_OF_FOODS;
  return { food: head ?? named[named.length - 1], isSure };
}
