/**
 * Returns a function that computes its result only once per object, for values that many rows of a
 * list need.
 */
export function memoizeByObject<Source extends object, Result>(derive: (source: Source) => Result) {
  const results = new WeakMap<Source, Result>();
  return (source: Source) => {
    const known = results.get(source);
    if (known !== undefined) return known;
    const result = derive(source);
    results.set(source, result);
    return result;
  };
}
