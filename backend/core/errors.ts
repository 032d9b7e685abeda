import { GraphQLError } from 'graphql';

/** Ends an operation with a sentence for the person who asked. Anything else that is thrown is hidden. */
export function refuse(message: string, code = 'BAD_REQUEST'): never {
  throw new GraphQLError(message, { extensions: { code } });
}

/** For what doesn't exist, and for what belongs to another household: the caller can't tell them apart. */
export const notFound = (what: string): never => refuse(`${what} not found`, 'NOT_FOUND');

/** Ids are texts that hold a whole number; any other text names nothing. */
export const idOf = (text: string, what: string) =>
  /^\d+$/.test(text) ? Number(text) : notFound(what);

/** Most changes answer a refusal instead of failing. */
export const refused = (message: string) => ({ success: false, message });
export const success = { success: true };

/** Some of the accounts' changes say it in another word. */
export const notOk = (message: string) => ({ ok: false, message });

/** The answer of a change that was refused; what went wrong otherwise goes on. */
export function refusalOf(error: unknown) {
  if (!(error instanceof GraphQLError)) throw error;
  return refused(error.message);
}

/** Turns what a change refuses into its answer. */
export function outcome<Told>(change: () => Told) {
  try {
    return { ...success, ...change() };
  } catch (error) {
    return refusalOf(error);
  }
}
