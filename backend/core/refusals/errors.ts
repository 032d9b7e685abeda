import { GraphQLError } from 'graphql';

/** An error with a message for the user. The messages of all other errors are hidden. */
export const refusal = (message: string, code = 'BAD_REQUEST') =>
  new GraphQLError(message, { extensions: { code } });

/** Ends an operation with a message for the user. */
export function refuse(message: string, code?: string): never {
  throw refusal(message, code);
}

/** Names the limit, so that people know how much of their text to take out. */
export function refuseLonger(text: string, longest: number, what = 'This text') {
  if (text.length <= longest) return;
  refuse(`${what} can have up to ${longest.toLocaleString('en')} characters`);
}

/**
 * Used both for what doesn't exist and for what belongs to another household, so that the caller
 * can't tell which.
 */
export const notFound = (what: string): never => refuse(`${what} not found`, 'NOT_FOUND');

/**
 * The answer of a mutation that refuses something, but keeps what it has stored: the accepted half
 * of an edit, or a used-up try. `refuse` takes everything back.
 */
export const refused = (message: string) => ({ success: false, message });

/** Used if a change arrives too late to count. The device then shows the stored value. */
export const CHANGED_SINCE = 'Somebody has since changed this item';

/** Used if a change was meant for the household in which the user lived when they made it. */
export const MOVED_SINCE = 'You have moved to another household since';

/** Some mutations of the accounts have `ok` in place of `success`. */
export const notOk = (message: string) => ({ ok: false, message });

const codeOf = (error: unknown) =>
  error instanceof GraphQLError ? error.extensions.code : undefined;

export const isNotFound = (error: unknown) => codeOf(error) === 'NOT_FOUND';

/** Whoever sends the same again after signing in, or a while later, may succeed. */
const UNDECIDED: unknown[] = [undefined, 'UNAUTHENTICATED', 'UNAVAILABLE'];

/** Returns the message of a refusal. All other errors have none. */
export const refusalMessage = (error: unknown) =>
  UNDECIDED.includes(codeOf(error)) ? undefined : (error as GraphQLError).message;
