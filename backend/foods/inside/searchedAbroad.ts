import { memoize } from '../../core/memoize.ts';
import { linesOf, listOf } from './textFiles.ts';
import { writtenWordsOf } from './words.ts';

const searchOf = (text: string) => writtenWordsOf(text).join(' ');

const searches = memoize(
  () =>
    new Map(
      linesOf('searchedAbroad.txt').flatMap(line => {
        const [english, words] = line.split(':');
        return listOf(words).map(word => [searchOf(word), english] as const);
      }),
    ),
);

/** Returns the English search for one in another language: "milk" for "Milch". */
export const searchedAbroad = (text: string) => searches().get(searchOf(text));
