import { CombinedGraphQLErrors } from '@apollo/client';

/** Whether the requested object was deleted, or belongs to somebody else now. */
export const isNotFound = (error: unknown) =>
  CombinedGraphQLErrors.is(error) &&
  error.errors.some(({ extensions }) => extensions?.code === 'NOT_FOUND');
