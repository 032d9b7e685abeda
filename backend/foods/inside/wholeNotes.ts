import { isHarmlessInFront } from './harmlessWords.ts';
import { listOf, sectionsOf } from './textFiles.ts';
import { wordsOf } from './words.ts';

/** The notes in `wholeNotes.txt`, which explains them, with their categories. */
const CATEGORIES = new Map(
  sectionsOf('wholeNotes.txt').flatMap(({ heading, lines }) =>
    lines.flatMap(listOf).map(note => [wordsOf(note).join(' '), heading] as const),
  ),
);

/** Returns the category of a note such as "cups", "6 red plastic cups" or "snacks for the kids". */
export function categoryOfWholeNote(note: string) {
  const words = wordsOf(note.replace(/^(?:an?|some|the) |(?<=\w) for .*/gi, ''));
  for (const start of words.keys()) {
    const category = CATEGORIES.get(words.slice(start).join(' '));
    if (category) return category;
    if (!/^\d/.test(words[start]) && !isHarmlessInFront(words[start])) return undefined;
  }
  return undefined;
}
