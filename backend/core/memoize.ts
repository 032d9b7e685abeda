/** There is no end of different texts, so all results are forgotten when there are this many. */
const MOST_REMEMBERED = 10_000;

/**
 * Returns a function that remembers its results. It is meant for texts that come again and again,
 * such as the words of recipes and the titles of products.
 */
export function memoize<Texts extends string[], Result>(
  compute: (...texts: Texts) => Result,
): (...texts: Texts) => Result {
  const results = new Map<string, Result>();
  return (...texts) => {
    const key = texts.length === 1 ? texts[0] : texts.join('\n');
    const known = results.get(key);
    if (known !== undefined) return known;
    const result = compute(...texts);
    if (results.size >= MOST_REMEMBERED) results.clear();
    results.set(key, result);
    return result;
  };
}
