function trigramsOf(text: string) {
  const padded = `  ${text}  `;
  return Array.from({ length: padded.length - 2 }, (_, place) => padded.slice(place, place + 3));
}

/**
 * Finds phrases that are similar to a query, even a misspelt one, by the groups of three letters
 * that they share.
 */
export class TrigramIndex {
  private phrases: string[] = [];
  private trigramIndex = new Map<string, Set<number>>();

  constructor(phrases: readonly string[]) {
    for (const phrase of phrases) this.index(phrase);
  }

  index(phrase: string) {
    if (!phrase || this.phrases.includes(phrase)) return;
    const place = this.phrases.push(phrase) - 1;
    for (const trigram of trigramsOf(phrase)) {
      this.trigramIndex.set(trigram, (this.trigramIndex.get(trigram) ?? new Set()).add(place));
    }
  }

  /** Returns the best match first, and equal ones in the order in which they were added. */
  find(query: string) {
    const scores = new Map<number, number>();
    for (const trigram of trigramsOf(query)) {
      for (const place of this.trigramIndex.get(trigram) ?? []) {
        scores.set(place, (scores.get(place) ?? 0) + 1);
      }
    }
    return [...scores]
      .toSorted(([place, score], [otherPlace, other]) => other - score || place - otherPlace)
      .map(([place, matches]) => ({ phrase: this.phrases[place], matches }));
  }
}
