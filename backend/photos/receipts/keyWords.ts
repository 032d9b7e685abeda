import { textSimilarity, wordMeantBy } from '../letters/textSimilarity.ts';

/** These tell what an amount means, wherever they stand. */
const KEY_WORDS = ['total', 'subtotal', 'balance', 'savings', 'discount', 'coupon', 'deposit'];
/** One letter may be misread. */
const SIMILAR = 0.8;

const LIKE_LETTERS: Record<string, string> = { 0: 'o', 1: 'l', ']': 'l', '|': 'l' };

const AMOUNT_BEHIND = /\s+[$£€]?\d+\.\d\d\W*[A-Z]?$/;

/** Writes a key word out that stands alone in front of an amount and has lost a letter: "BA ANCE". */
export function withWholeKeyWord(text: string) {
  const [amount] = text.match(AMOUNT_BEHIND) ?? [];
  const letters = text.slice(0, text.length - (amount?.length ?? 0)).replace(/[^\p{L}]/gu, '');
  const meant = KEY_WORDS.find(
    key => key.length === letters.length + 1 && textSimilarity(letters, key) > SIMILAR,
  );
  return amount && meant ? `${meant.toUpperCase()}${amount}` : text;
}

/** Corrects a misread letter in the words that tell what amounts mean: "Tctal", "T0TA]". */
export const withKeyWords = (text: string) =>
  text.replace(/(?<![^\s.*:-])[\p{L}\d\]|]+(?![^\s.*:-])/gu, word => {
    if (!/\p{L}{2}/u.test(word)) return word;
    const letters = word.replace(/[01\]|]/g, sign => LIKE_LETTERS[sign]).toLowerCase();
    // "Balanced" is no misread balance.
    const meant = wordMeantBy(letters, KEY_WORDS);
    if (!meant || meant === word.toLowerCase()) return word;
    return /\p{Ll}/u.test(word) ? meant[0].toUpperCase() + meant.slice(1) : meant.toUpperCase();
  });
