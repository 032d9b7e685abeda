import type { Maybe } from './maybe';

export const capitalize = (text: string) =>
  text.charAt(0).toUpperCase() + text.slice(1).toLowerCase();

export const capitalizeEveryWordInString = (text: string) =>
  text.replace(/[\p{L}\p{N}_]\S*/gu, capitalize);

/** Returns a text such as "milk, eggs and flour". */
export const enumerate = (names: readonly string[]) =>
  names.length > 1 ? `${names.slice(0, -1).join(', ')} and ${names.at(-1)}` : (names[0] ?? '');

/** Shortens a title after a whole word, or within a word when there is no blank. */
export function shortenTitle(text: Maybe<string>, maxLength: number) {
  if (!text) return '';
  if (text.length <= maxLength) return text;
  const cut = text.slice(0, maxLength);
  const lastBlank = cut.lastIndexOf(' ');
  return lastBlank > 0 ? cut.slice(0, lastBlank) : cut;
}

export const shortenTitleWithDots = (text: string, maxLength = 20) =>
  text.length > maxLength ? `${text.slice(0, maxLength)}...` : text;

/**
 * Shortens a sentence in which a long name stands. What happened to the thing is told before or
 * after its name, so the middle is left out.
 */
export function leaveOutMiddle(sentence: string, maxLength: number) {
  const letters = [...sentence];
  if (letters.length <= maxLength) return sentence;
  const endLength = Math.ceil(0.6 * maxLength);
  const start = letters.slice(0, maxLength - endLength - 1).join('');
  return `${start.trimEnd()}… ${letters.slice(-endLength).join('').trimStart()}`;
}

export const escapeRegex = (text: string) => text.replace(/[-/\\^$*+?.()|[\]{}]/g, '\\$&');
