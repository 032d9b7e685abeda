const KEPT_SEARCHES = 5;

/** The searches of this session by their type, newest first. */
const newSearches = new Map<string, readonly string[]>();

/** Returns the first few of these searches, which begin with the newest, and each only once. */
export function newestOf(terms: readonly string[]) {
  const lowerCase = terms.map(term => term.toLowerCase());
  return terms
    .filter((_, place) => lowerCase.indexOf(lowerCase[place]) === place)
    .slice(0, KEPT_SEARCHES);
}

/** Adds this session's searches, which may be newer than the back end's answer. */
export const withNewSearches = (searchType: string, known: readonly string[]) =>
  newestOf([...(newSearches.get(searchType) ?? []), ...known]);

export const noteSearch = (searchType: string, term: string) =>
  newSearches.set(searchType, newestOf([term, ...(newSearches.get(searchType) ?? [])]));

export const forgetNewSearches = () => newSearches.clear();
