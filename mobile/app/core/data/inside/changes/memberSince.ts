import { appStore } from '../../../store/appStore';
import { graphql } from '../../graphql';
import { client } from '../requests/client';
import { householdChanged } from '../upToDate/answerVersions';

const MEMBER_SINCE = graphql(`
  fragment memberSince on UserNode {
    id
    joinedHouseholdAt
  }
`);

/** Returns null if the cache doesn't know it. */
function cachedTime() {
  const id = `UserNode:${appStore.getState().authProps.userId}`;
  const user = client.cache.readFragment({ id, fragment: MEMBER_SINCE });
  return user && (user.joinedHouseholdAt ?? '');
}

let ofFormerHousehold: string | null = null;
householdChanged.subscribe(() => {
  ofFormerHousehold = cachedTime();
});

/**
 * Returns since when the user has belonged to the household that this device shows: an empty text if
 * they have never moved, and undefined if it isn't known.
 */
export function memberSince() {
  const time = cachedTime();
  // After a move, the time of the former household stays in the cache until it is read again.
  return time === null || time === ofFormerHousehold ? undefined : time;
}
