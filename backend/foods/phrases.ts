import { LONGEST_NAME, NAMES_WITH_CONNECTIVES } from './catalog.ts';
import { CONNECTIVES, plainText, wordsOf } from './words.ts';

export type Phrase = {
  words: string[];
  /** What leads to the next phrase: a connective, or "," for any sign. */
  next: string;
};

/** Words in brackets explain what stands around them. */
function splitAtBrackets(text: string) {
  let depth = 0;
  let outside = '';
  let inside = '';
  for (const part of text.split(/([()[\]])/)) {
    if (part === '(' || part === '[') depth++;
    else if (part === ')' || part === ']') depth = Math.max(0, depth - 1);
    else if (depth === 0) outside += `${part} `;
    else inside += `${part}, `;
  }
  return { outside, inside };
}

/** "2-inch", "bone-in" and "80/20" say nothing about which food it is. */
const WITHOUT_MEANING =
  /\b(bone|skin|shell|rind|tail|head|stem|fat|tops?)s?[- ](in|on|off)\b|\d[\d.,/-]* ?%?/g;

/** "Cream of tartar" is one word from here on. */
function joinNames(words: string[]) {
  const joined: string[] = [];
  for (let start = 0; start < words.length; start++) {
    let end = Math.min(words.length, start + LONGEST_NAME);
    while (end > start + 1 && !NAMES_WITH_CONNECTIVES.has(words.slice(start, end).join(''))) end--;
    joined.push(words.slice(start, end).join(''));
    start = end - 1;
  }
  return joined;
}

function splitAtConnectives(words: string[]): Phrase[] {
  const phrases: Phrase[] = [{ words: [], next: ',' }];
  for (const word of joinNames(words)) {
    const last = phrases[phrases.length - 1];
    // Letters are units. Names are compared without spaces, and 500 g oats are no goats.
    if (!CONNECTIVES.has(word)) last.words.push(...(word.length > 1 ? [word] : []));
    else {
      last.next = word;
      phrases.push({ words: [], next: ',' });
    }
  }
  return phrases;
}

function phrasesIn(text: string) {
  return (
    plainText(text)
      .replace(WITHOUT_MEANING, ' ')
      .replace(/&|\+/g, ' and ')
      .replaceAll('/', ' or ')
      // "For the dressing: 3 tbsp olive oil"
      .replace(/^\s*for [^:,]{1,40}:/, ' ')
      .split(/[,;:|•*!?\n]| [-–—]+ |[–—]/)
      .flatMap(part => splitAtConnectives(wordsOf(part)))
      .filter(({ words }) => words.length > 0)
  );
}

/** The phrases of a text, then those that stand in brackets. */
export function phrasesOf(text: string): Phrase[] {
  const { outside, inside } = splitAtBrackets(text);
  return [...phrasesIn(outside), ...phrasesIn(inside)];
}
