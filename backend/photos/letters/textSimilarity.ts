const plain = (text: string) => text.toLowerCase().replace(/[^\p{L}\p{N}]/gu, '');

/**
 * Returns how similar two texts are, from 0 to 1, by the number of letters that have to be changed.
 */
export function textSimilarity(first: string, second: string) {
  const [a, b] = [plain(first), plain(second)];
  let distances = Array.from({ length: b.length + 1 }, (_, index) => index);
  for (let i = 1; i <= a.length; i++) {
    const next = [i];
    for (let j = 1; j <= b.length; j++) {
      const changed = distances[j - 1] + (a[i - 1] === b[j - 1] ? 0 : 1);
      next[j] = Math.min(distances[j] + 1, next[j - 1] + 1, changed);
    }
    distances = next;
  }
  return 1 - distances[b.length] / Math.max(a.length, b.length, 1);
}

/** One letter of a longer word may be misread. */
const ONE_LETTER = 0.8;

/** Returns which of these words is meant by one that may have a misread letter: "Tctal", "Methcd". */
export const wordMeantBy = (read: string, words: readonly string[]) =>
  words.find(word => word.length === read.length && textSimilarity(read, word) >= ONE_LETTER);
