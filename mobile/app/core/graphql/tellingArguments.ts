// Every page of a list belongs to the one stored list.
const PAGE_ARGUMENTS = ['after', 'endCursor'];

const saysNothing = (value: unknown) =>
  value === undefined ||
  value === null ||
  value === false ||
  value === '' ||
  (Array.isArray(value) && value.length === 0);

/** The arguments that make a list another one. */
export const tellingArguments = (args: object) =>
  Object.fromEntries(
    Object.entries(args).filter(
      ([name, value]) => !PAGE_ARGUMENTS.includes(name) && !saysNothing(value),
    ),
  );
