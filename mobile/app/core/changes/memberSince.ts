import { client } from '../graphql/client';
import { graphql } from '../graphql/graphql';
import { appStore } from '../store/appStore';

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
