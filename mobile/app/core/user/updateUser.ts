import { graphql, type VariablesOf } from '../data/graphql';
import { refetchQuerySilent } from '../data/read';
import { request } from '../data/send';
import { SOCIAL_PROFILE_QUERY, USER_QUERY } from './userCatalog';

export const UPDATE_USER_MUTATION = graphql(`
  mutation updateUserMutation($input: UpdateUserInput!) {
    updateUser(input: $input) {
      ok
      message
    }
  }
`);

/**
 * Changes the account's names, address or password. Texts of the profile can wait:
 * `changeSettings`.
 */
export async function updateUser(input: VariablesOf<typeof UPDATE_USER_MUTATION>['input']) {
  const answer = await request(UPDATE_USER_MUTATION, { input });
  // The answer doesn't tell what is stored now.
  refetchQuerySilent(USER_QUERY);
  refetchQuerySilent(SOCIAL_PROFILE_QUERY);
  return answer;
}
