const NOT_IDENTIFYING = [
  // Every page of a list belongs to the one stored list.
  'after',
  'endCursor',
  // The same in every request of a device; the client adds it.
  'deviceUuid',
];

const isEmpty = (value: unknown) =>
  value === undefined ||
  value === null ||
  value === false ||
  value === '' ||
  (Array.isArray(value) && value.length === 0);

/** Those arguments of a list that decide what it contains. */
export const identifyingArguments = (args: object) =>
  Object.fromEntries(
    Object.entries(args).filter(
      ([name, value]) => !NOT_IDENTIFYING.includes(name) && !isEmpty(value),
    ),
  );
