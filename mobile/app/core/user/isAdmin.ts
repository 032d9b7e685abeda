import { client } from '../graphql/client';
import { USER_QUERY } from './userCatalog';

/** Whether the signed-in user is the admin of the household; not while nobody is known. */
export const isAdmin = () => {
  const user = client.readQuery({ query: USER_QUERY })?.me;
  return user !== undefined && user !== null && user.id === user.household?.admin?.id;
};
