import { one } from '../core/database.ts';
import { wordsMeantBy } from '../foods/spelling.ts';
import { MOST_WORDS, wordBeginnings } from '../products/wordSearch.ts';

/** Words that people type around what they look for, as in "easy recipes with salmon". */
const WORDS_AROUND = new Set(
  `a an and best can cook dish dishes easy for good have homemade how i ideas in make my of on or quick
   recipe recipes simple some something the to we what with`.split(/\s+/),
);

const isInRecipes = (word: string) =>
  one('SELECT 1 FROM recipeWords WHERE recipeWords MATCH ?', wordBeginnings(word)) !== undefined;

/** Labels can't contain these words, because a search for "meat" would find "meatless". */
const MEANS_LABEL = new Map([['meatless', 'vegetarian']]);

/**
 * Returns what to search for: the typed text without the words around, unless there are no others,
 * and with misspelt foods corrected ("spagetti" is spaghetti).
 */
export function soughtWords(text: string) {
  const typed = text
    .split(/\s+/)
    .filter(Boolean)
    .map(word => MEANS_LABEL.get(word.toLowerCase()) ?? word);
  const sought = typed.filter(word => !WORDS_AROUND.has(word.toLowerCase()));
  return (sought.length > 0 ? sought : typed)
    .slice(0, MOST_WORDS)
    .flatMap(word => (isInRecipes(word) ? word : wordsMeantBy(word.toLowerCase())))
    .join(' ');
}
