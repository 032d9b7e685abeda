import type { Word } from '../letters/words.ts';

/** How likely all other letters together must be, compared with those that were read. */
const LIKELY = 0.001;
const MOST = 100;

/**
 * Returns a text with a zero in place of each of these digits in turn, and of all eights: a crossed
 * zero is sometimes read as another digit, and in some photos all of them are read as an 8.
 */
export const withZerosFor = (digits: RegExp, text: string) => [
  ...[...text.matchAll(digits)].map(
    ({ index }) => `${text.slice(0, index)}0${text.slice(index + 1)}`,
  ),
  text.replaceAll('8', '0'),
];

export type Reading = { text: string; likelihood: number };

/**
 * Returns what may be printed instead of a word, because some of its letters are faint, the
 * likeliest first.
 */
export function otherReadings(
  { text, doubts = [] }: Word,
  canBe = /./,
  leastLikely = LIKELY,
): Reading[] {
  let readings: Reading[] = [{ text, likelihood: 1 }];
  for (const { place, text: letter, likelihood } of doubts) {
    if (!canBe.test(letter)) continue;
    const others = readings
      .filter(reading => reading.text[place] === text[place])
      .map(reading => ({
        text: reading.text.slice(0, place) + letter + reading.text.slice(place + 1),
        likelihood: reading.likelihood * likelihood,
      }))
      .filter(reading => reading.likelihood > leastLikely);
    readings = [...readings, ...others].slice(0, MOST);
  }
  return readings.slice(1).sort((one, other) => other.likelihood - one.likelihood);
}
