const TELL_NOTHING = [
  // Every page of a list belongs to the one stored list.
  'after',
  'endCursor',
  // There is only this one; the client adds it on the way.
  'deviceUuid',
];

const saysNothing = (value: unknown) =>
  value === undefined ||
  value === null ||
  value === false ||
  value === '' ||
  (Array.isArray(value) && value.length === 0);

/** Of a list's arguments, those that decide what it contains. */
export const tellingArguments = (args: object) =>
  Object.fromEntries(
    Object.entries(args).filter(
      ([name, value]) => !TELL_NOTHING.includes(name) && !saysNothing(value),
    ),
  );
