import { graphql, type ResultOf } from '../../core/data/graphql';
import { refetchQuerySilent } from '../../core/data/read';
import { request } from '../../core/data/send';
import { USER_QUERY } from '../../core/user/userCatalog';

export const CHECK_HOUSEHOLD_INVITE_CODE_MUTATION = graphql(`
  mutation checkHouseholdInviteCodeMutation($inviteCode: String!) {
    checkHouseholdInviteCodeMutation(inviteCode: $inviteCode) {
      ok
      message
      household {
        id
      }
    }
  }
`);

export const HOUSEHOLD_QUERY = graphql(`
  query household($id: ID!) {
    household(id: $id) {
      id
      users {
        edges {
          node {
            id
            firstName
            lastName
            profilePictureUrl
            profilePictureThumbUrl
          }
        }
      }
      admin {
        id
        lastName
        firstName
      }
    }
  }
`);

/** To which household the user belongs, since when, and with whom. */
export const MEMBERSHIP_QUERY = graphql(`
  query membership {
    me {
      id
      joinedHouseholdAt
      household {
        id
        admin {
          id
          lastName
        }
        users {
          edges {
            node {
              id
            }
          }
        }
      }
    }
  }
`);

export type Membership = NonNullable<ResultOf<typeof MEMBERSHIP_QUERY>['me']>;

export const ADD_USER_TO_HOUSEHOLD_MUTATION = graphql(`
  mutation addUserToHousehold($householdId: ID!) {
    addUserToHouseholdMutation(householdId: $householdId) {
      message
      household {
        id
      }
    }
  }
`);

export const REMOVE_USER_FROM_HOUSEHOLD_MUTATION = graphql(`
  mutation removeUserFromHousehold($userId: ID!) {
    removeUserFromHousehold(userId: $userId) {
      message
      household {
        id
      }
    }
  }
`);

const LEAVE_HOUSEHOLD_MUTATION = graphql(`
  mutation leaveHouseholdMutation {
    leaveHouseholdMutation {
      message
    }
  }
`);

export type HouseholdMember = NonNullable<
  ResultOf<typeof HOUSEHOLD_QUERY>['household']
>['users']['edges'][number]['node'];

/** Leaves the household. The user's new, empty household is read afterwards. */
export async function leaveHousehold() {
  await request(LEAVE_HOUSEHOLD_MUTATION, {});
  refetchQuerySilent(USER_QUERY);
}
