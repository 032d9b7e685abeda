const NOT_IDENTIFYING = [
  // All pages of a list belong to the same cache entry.
  'after',
  'endCursor',
  // The client adds it to every request of this device.
  'deviceUuid',
];

const isEmpty = (value: unknown) =>
  value === undefined ||
  value === null ||
  value === false ||
  value === '' ||
  (Array.isArray(value) && value.length === 0);

/** Returns only the arguments that decide what a list contains. */
export const identifyingArguments = (args: object) =>
  Object.fromEntries(
    Object.entries(args).filter(
      ([name, value]) => !NOT_IDENTIFYING.includes(name) && !isEmpty(value),
    ),
  );
