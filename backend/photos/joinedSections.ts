import { textSimilarity } from './letters/textSimilarity.ts';
import { type Row, textOf } from './letters/words.ts';

const MOST_OVERLAP = 40;

/** Joins two photos of a long receipt. The second one repeats some rows of the first. */
function joined(before: Row[], next: Row[]): Row[] {
  const texts = before.map(textOf);
  const nextTexts = next.map(textOf);
  let best = { likeness: 1.5, end: before.length, start: 0 };
  for (let end = Math.max(0, before.length - MOST_OVERLAP); end < before.length; end++) {
    for (let start = 0; start < Math.min(3, next.length); start++) {
      const pairs = texts
        .slice(end)
        .map((text, index) => textSimilarity(text, nextTexts[start + index] ?? ''));
      // Even different rows are a little similar, so this much doesn't count.
      const likeness = pairs.reduce((sum, pair) => sum + pair - 0.6, 0);
      if (likeness > best.likeness) best = { likeness, end, start };
    }
  }
  // The first rows of the second photo may be cut, and the last ones of the first.
  const half = Math.ceil((before.length - best.end) / 2);
  return [...before.slice(0, best.end + half), ...next.slice(best.start + half)];
}

/** Returns the rows of a paper of which each photo shows a section. */
export const joinedSections = (sections: Row[][]) => sections.reduce(joined, []);
