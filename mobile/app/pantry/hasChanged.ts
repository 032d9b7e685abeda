const isRecordOrFunction = (value: unknown) =>
  typeof value === 'function' || (typeof value === 'object' && value !== null);

/**
 * Whether a text, number or flag of a record differs. What is new in each rendering, such as a
 * function or the records within, isn't compared.
 */
export function hasChanged<Fields extends object>(before: Fields, after: Fields) {
  const names = Object.keys({ ...before, ...after }) as (keyof Fields)[];
  return names.some(
    name =>
      before[name] !== after[name] &&
      !(isRecordOrFunction(before[name]) && isRecordOrFunction(after[name])),
  );
}
