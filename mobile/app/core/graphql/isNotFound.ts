import { CombinedGraphQLErrors } from '@apollo/client';

/** What was asked for doesn't exist any more, or belongs to others now. */
export const isNotFound = (error: unknown) =>
  CombinedGraphQLErrors.is(error) &&
  error.errors.some(({ extensions }) => extensions?.code === 'NOT_FOUND');
