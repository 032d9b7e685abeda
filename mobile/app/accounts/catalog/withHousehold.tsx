import { useSelector } from 'react-redux';
import { graphql, type ResultOf } from '../../core/graphql/graphql';
import { refetchQuerySilent } from '../../core/graphql/refetchQuerySilent';
import { request } from '../../core/graphql/send';
import { useQuery } from '../../core/graphql/useQuery';
import type { ScreenProps } from '../../core/navigation/routeParams';
import type { RootState } from '../../core/store/state';
import { USER_QUERY } from '../../core/user/userCatalog';
import { withHook } from '../../core/withHook';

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

const HOUSEHOLD_QUERY = graphql(`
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

export type HouseholdMember = Omit<
  NonNullable<ResultOf<typeof HOUSEHOLD_QUERY>['household']>['users']['edges'][number]['node'],
  'lastName'
>;

/**
 * Returns the household that the screen was opened with, or else that of the last invitation link.
 */
function useInvitingHousehold({ route }: Pick<ScreenProps<'JoinHouseholdContainer'>, 'route'>) {
  const invitingId = useSelector(({ authProps }: RootState) => authProps.invitingHouseholdId);
  const householdId = route.params?.household?.id ?? invitingId ?? '';
  return {
    householdId,
    householdQuery: useQuery(HOUSEHOLD_QUERY, { variables: { id: householdId } }),
  };
}
export type WithHouseholdQuery = ReturnType<typeof useInvitingHousehold>;
export const withInvitingHousehold = withHook(useInvitingHousehold);

/** Leaves the household. The user's new, empty household is read afterwards. */
async function leaveHouseholdMutation() {
  await request(LEAVE_HOUSEHOLD_MUTATION, {});
  refetchQuerySilent(USER_QUERY);
}
export type WithLeaveHousehold = { leaveHouseholdMutation: typeof leaveHouseholdMutation };
export const withLeaveHouseholdMutation = withHook(() => ({ leaveHouseholdMutation }));
