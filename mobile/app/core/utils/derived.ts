/** Derives something from an object once, however many ask for it: for long lists that many rows look at. */
export function derived<Source extends object, Result>(derive: (source: Source) => Result) {
  const results = new WeakMap<Source, Result>();
  return (source: Source) => {
    const known = results.get(source);
    if (known !== undefined) return known;
    const result = derive(source);
    results.set(source, result);
    return result;
  };
}
