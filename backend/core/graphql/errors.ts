import { GraphQLError } from 'graphql';

/** Ends an operation with a message for the user. The messages of all other errors are hidden. */
export function refuse(message: string, code = 'BAD_REQUEST'): never {
  throw new GraphQLError(message, { extensions: { code } });
}

/**
 * Used both for what doesn't exist and for what belongs to another household, so that the caller
 * can't tell which.
 */
export const notFound = (what: string): never => refuse(`${what} not found`, 'NOT_FOUND');

/** Most mutations answer `success: false` when they refuse something, instead of an error. */
export const refused = (message: string) => ({ success: false, message });
export const success = { success: true };

/** Used if a change arrives too late to count. The device then shows the stored value. */
export const CHANGED_SINCE = 'Somebody has since changed this item';

/** Used if a change was meant for the household in which the user lived when they made it. */
export const MOVED_SINCE = 'You have moved to another household since';

/** Some mutations of the accounts have `ok` in place of `success`. */
export const notOk = (message: string) => ({ ok: false, message });

/** Returns the answer of a mutation that was refused. Other errors are thrown again. */
export function refusalOf(error: unknown) {
  if (!(error instanceof GraphQLError)) throw error;
  return refused(error.message);
}

const isNotFound = (error: unknown) =>
  error instanceof GraphQLError && error.extensions.code === 'NOT_FOUND';

/**
 * Runs a change, and returns the answer of its mutation: success, or the message with which it was
 * refused. The context tells the device if the reason is that somebody has deleted the record.
 */
export function outcome<Told>(change: () => Told, context?: { isGone?: boolean }) {
  try {
    return { ...success, ...change() };
  } catch (error) {
    if (context) context.isGone = isNotFound(error);
    return refusalOf(error);
  }
}
