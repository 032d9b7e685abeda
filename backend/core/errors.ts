import { GraphQLError } from 'graphql';

/** Ends an operation with a sentence for the person who asked. Anything else that is thrown is hidden. */
export function refuse(message: string, code = 'BAD_REQUEST'): never {
  throw new GraphQLError(message, { extensions: { code } });
}

/** For what doesn't exist, and for what belongs to another household: the caller can't tell them apart. */
export const notFound = (what: string): never => refuse(`${what} not found`, 'NOT_FOUND');
