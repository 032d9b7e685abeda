import { type Food, foodWithName } from './catalog.ts';
import { mayBeTaste } from './flavors.ts';
import { isDoneToFood, isHarmless, isHarmlessInFront } from './harmlessWords.ts';
import { foodsNamedIn, headOf, nameEndingAt } from './heads.ts';
import { explanationsIn, type Phrase, phrasesOf } from './phrases.ts';

// Which food is this? A text is cut into phrases; the first that isn't only about amounts has the answer, at its end:
// "small yellow onion, finely chopped" is about onions.

/** Says how much or how, such as "2 cups finely chopped". "Whole cloves" could, too, but nothing follows them. */
const isRemark = ({ words, next }: Phrase) =>
  words.every(word => isHarmlessInFront(word)) && !(next === ',' && headOf(words));

/** "Chicken or vegetable stock" begins with chicken stock. */
function sharedHead({ words, next }: Phrase, other: Phrase) {
  if (!['or', 'and'].includes(next)) return undefined;
  const first = words.filter(word => !isHarmless(word));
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

/** "Beans, green". What is done to a food makes no other food of it: "potatoes, mashed". */
function turnedAround({ words, next }: Phrase, other: Phrase) {
  const isKind = next === ',' && !other.words.some(isDoneToFood);
  return isKind
    ? foodWithName([...other.words, ...words.filter(word => !isHarmless(word))])
    : undefined;
}

const PARTS_OF_FRUIT = new Set(['juice', 'zest', 'rind', 'peel']);

/** "Juice of 1 lime", "zest and juice 1 lemon", "shells from 2 pounds of shrimp", but "salsa of your choice" */
function isPartOfWhatFollows(phrases: readonly Phrase[], place: number) {
  const { words, next } = phrases[place];
  const essential = words.filter(word => !isHarmless(word));
  if (next === 'and' && essential.length > 0 && essential.every(word => PARTS_OF_FRUIT.has(word))) {
    return true;
  }
  let whole = place;
  while (['of', 'from'].includes(phrases[whole].next) && phrases[whole + 1]) {
    whole++;
    if (foodsNamedIn(phrases[whole].words).length > 0) return true;
  }
  return false;
}

/** "Kala namak (black salt)" */
const LONGEST_FOREIGN_NAME = 2;

/**
 * A word that nobody knows may be explained in brackets: "hing (asafoetida)". "Protein (vanilla)" isn't, though:
 * only what follows "such as" may also be what something tastes of.
 */
function explainedFood(text: string, phrases: readonly Phrase[]) {
  const [explanation] = explanationsIn(text);
  if (explanation?.phrases.length !== 1) return undefined;
  const { words } = explanation.phrases[0];
  const food = foodWithName(words.filter(word => !isHarmless(word))) ?? foodWithName(words);
  const unknown = phrases[0].words.filter(word => !isHarmlessInFront(word));
  const isName = unknown.length <= LONGEST_FOREIGN_NAME && foodsNamedIn(unknown).length === 0;
  return explanation.isExample || (isName && food && !mayBeTaste(food)) ? food : undefined;
}

/** The food that a line of a recipe, or what somebody typed, is about. */
export function foodIn(text: string): Food | undefined {
  const phrases = phrasesOf(text);
  return foodOfPhrases(phrases) ?? (phrases.length > 0 ? explainedFood(text, phrases) : undefined);
}

function foodOfPhrases(phrases: readonly Phrase[]) {
  const place = phrases.findIndex(
    (phrase, at) => !isRemark(phrase) && !isPartOfWhatFollows(phrases, at),
  );
  if (place < 0) return undefined;
  const [phrase, following] = phrases.slice(place);
  if (!following) return headOf(phrase.words);
  if (isPartOfNext(phrase, following)) return headOf(following.words);
  return sharedHead(phrase, following) ?? turnedAround(phrase, following) ?? headOf(phrase.words);
}
