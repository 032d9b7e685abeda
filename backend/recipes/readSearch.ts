import { column, db, one } from '../core/database/database.ts';
import {
  foodWithName,
  isHarmless,
  soundsLikeOneOf,
  wordsMeantBy,
  wordsOf,
} from '../foods/whichFood.ts';
import { wholeWords, wordBeginnings } from '../products/wordSearch.ts';
import { DONE } from './lineWords.ts';
import { readTypedFilters } from './typedFilters.ts';

/** Words that people type around what they look for, as in "easy recipes with salmon". */
const WORDS_AROUND = new Set(
  `a an and best can cook dish dishes easy food foods for good have healthy homemade how i ideas in
   leftover leftovers make meal meals my of on or recipe recipes should simple some something the to
   tonight up use using want we what with`.split(/\s+/),
);

/** What is done to food before it is cooked. The others are also dishes: "pulled pork". */
const PREPARED = new RegExp(`^(?!mashed|pulled|smashed|toasted)(?:${DONE}|boiled|cooked)$`);

const LONGEST_NAME = 3;

/**
 * Leaves out how food is prepared, because recipes name it otherwise or not at all: "grated
 * cheese". What is a food of its own gets the name by which recipes are found: "minced
 * beef" is ground beef.
 */
function withoutPreparation(words: string[]) {
  const rest: string[] = [];
  for (let place = 0; place < words.length; place++) {
    if (!PREPARED.test(words[place])) {
      rest.push(words[place]);
      continue;
    }
    const name = Array.from({ length: LONGEST_NAME - 1 }, (_, more) =>
      words.slice(place, place + 2 + more),
    ).findLast(foodWithName);
    const food = name && foodWithName(name);
    if (!food || food === foodWithName(name.slice(1))) continue;
    rest.push(food.name);
    place += name.length - 1;
  }
  return rest.length > 0 ? rest : words;
}

const contain = (words: string) =>
  one`SELECT 1 FROM recipeWords WHERE recipeWords MATCH ${words}` !== undefined;

/** Returns the words of all recipes, the most frequent first. */
function wordsOfRecipes() {
  db.exec(`CREATE VIRTUAL TABLE IF NOT EXISTS temp.wordsOfRecipes
    USING fts5vocab(main, recipeWords, row)`);
  return column<string>`SELECT term FROM wordsOfRecipes ORDER BY doc DESC`;
}

const isNameOfFood = (sought: string) =>
  sought.includes(' ') && foodWithName(sought)?.name === sought;

/** Corrects misspelt foods and other words of recipes: "spagetti" is spaghetti, "grek" is Greek. */
function rightlySpelled(word: string) {
  if (isNameOfFood(word) || contain(wordBeginnings(word))) return word;
  const base = wordsOf(word).join(' ');
  const corrected = wordsMeantBy(word).join(' ');
  // The form by which foods are compared isn't always a word: that of "pie" is "py", as in "pyaz".
  const meant = corrected && corrected !== base ? corrected : word;
  if (contain(wordBeginnings(meant))) return meant;
  const known = wordsOfRecipes();
  // Recipes may only contain the plural: "desert" means desserts.
  return soundsLikeOneOf(word, known) ?? soundsLikeOneOf(`${word}s`, known) ?? meant;
}

/**
 * Returns the condition for one word. The beginning of a longer word is enough in titles
 * and labels, but elsewhere only if no recipe contains the word itself: "pear" isn't meant
 * to find pearl sugar.
 */
function conditionForWord(word: string) {
  if (isNameOfFood(word)) return `ingredients : "${word}"`;
  // "No oven" can only be a title: nothing tells which recipes do without one.
  if (/^(no|without)$/.test(word)) return `title : (${wholeWords(word)})`;
  return contain(wholeWords(word))
    ? `({title tags} : (${wordBeginnings(word)}) OR ${wholeWords(word)})`
    : wordBeginnings(word);
}

/** Returns the condition for all words. "Cheese cake" also finds cheesecake. */
function conditionFor(sought: string[]): string {
  const place = sought.findIndex(
    (word, index) => index > 0 && contain(wholeWords(sought[index - 1] + word)),
  );
  if (place < 0) return sought.map(conditionForWord).join(' AND ');
  const [first, second] = sought.slice(place - 1, place + 1);
  const either = `((${conditionForWord(first)} AND ${conditionForWord(second)}) OR ${conditionForWord(first + second)})`;
  const others = [sought.slice(0, place - 1), sought.slice(place + 1)].map(conditionFor);
  return [either, ...others.filter(Boolean)].join(' AND ');
}

/**
 * Returns what a typed text means: filters, and the words to search for. Both are empty if the text
 * only consists of words such as "easy recipes", unless a recipe is called so.
 */
export function readSearch(typed: string) {
  const { filters, words } = readTypedFilters(typed);
  // "Mac & cheese", "pizza 🍕"
  const written = words.filter(word => /[\p{L}\p{N}]/u.test(word));
  const telling = (written.length > 0 ? written : words).filter(word => !WORDS_AROUND.has(word));
  const isTitle =
    words.length > 0 &&
    telling.length + filters.length === 0 &&
    contain(`title : (${wholeWords(typed)})`);
  const meant = (isTitle ? words : withoutPreparation(telling)).map(rightlySpelled);
  const plain = meant.filter(word => isNameOfFood(word) || !isHarmless(word));
  const isFound = plain.length === 0 || contain(conditionFor(meant));
  // "Frozen peas" and "poached eggs" find at least peas and eggs.
  const sought = isFound ? meant : plain;
  return { filters, sought: sought.join(' '), condition: conditionFor(sought) };
}
