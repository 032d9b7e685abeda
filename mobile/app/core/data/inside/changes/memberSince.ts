import { appStore } from '../../../store/appStore';
import { graphql } from '../../graphql';
import { client } from '../requests/client';

const MEMBER_SINCE = graphql(`
  fragment memberSince on UserNode {
    id
    joinedHouseholdAt
  }
`);

/**
 * Returns since when the user has belonged to their household, if they have ever moved to another.
 */
export function memberSince() {
  const id = `UserNode:${appStore.getState().authProps.userId}`;
  return client.cache.readFragment({ id, fragment: MEMBER_SINCE })?.joinedHouseholdAt ?? undefined;
}
