import { useQuery } from '@apollo/client/react';
import type { ComponentType } from 'react';
import { useSelector } from 'react-redux';
import { graphql, type ResultOf } from '../../core/graphql/graphql';
import { useSend } from '../../core/graphql/useSend';
import type { ScreenProps } from '../../core/navigation/routeParams';
import type { RootState } from '../../core/store/state';
import { withHook } from '../../core/withHook';

const CHECK_HOUSEHOLD_INVITE_CODE_MUTATION = graphql(`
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

const ADD_USER_TO_HOUSEHOLD_MUTATION = graphql(`
  mutation addUserToHousehold($householdId: ID!) {
    addUserToHouseholdMutation(householdId: $householdId) {
      message
      household {
        id
      }
    }
  }
`);

const REMOVE_USER_FROM_HOUSEHOLD_MUTATION = graphql(`
  mutation removeUserFromHousehold($userId: ID!) {
    removeUserFromHousehold(userId: $userId) {
      message
      household {
        id
      }
    }
  }
`);

export type HouseholdMember = Omit<
  NonNullable<ResultOf<typeof HOUSEHOLD_QUERY>['household']>['users']['edges'][number]['node'],
  'lastName'
>;

const useCheckInviteCode = () => ({
  checkHouseholdInviteCodeMutation: useSend(CHECK_HOUSEHOLD_INVITE_CODE_MUTATION),
});
export type WithCheckInviteCode = ReturnType<typeof useCheckInviteCode>;
export const withCheckInviteCode = withHook(useCheckInviteCode);

const useHousehold = (id: string) => useQuery(HOUSEHOLD_QUERY, { variables: { id } });

export type WithHouseholdQuery = {
  /** The household that the user may join. */
  householdId: string;
  householdQuery: ReturnType<typeof useHousehold>;
};

type InvitationProps = WithHouseholdQuery & Pick<ScreenProps<'JoinHouseholdContainer'>, 'route'>;

/** The household that the screen was opened with, else the one of the last invitation link. */
export function withInvitingHousehold<Props extends InvitationProps>(Screen: ComponentType<Props>) {
  return function InvitingHousehold(props: Omit<Props, keyof WithHouseholdQuery>) {
    const invitingId = useSelector(({ authProps }: RootState) => authProps.invitingHouseholdId);
    const id = (props as Props).route.params?.household?.id ?? invitingId ?? '';
    return <Screen {...(props as Props)} householdId={id} householdQuery={useHousehold(id)} />;
  };
}

const useAddUserToHousehold = () => ({
  addUserToHousehold: useSend(ADD_USER_TO_HOUSEHOLD_MUTATION),
});
export type WithAddUserToHousehold = ReturnType<typeof useAddUserToHousehold>;
export const withAddUserToHousehold = withHook(useAddUserToHousehold);

const useRemoveUserFromHousehold = () => ({
  removeUserFromHousehold: useSend(REMOVE_USER_FROM_HOUSEHOLD_MUTATION),
});
export type WithRemoveUserFromHousehold = ReturnType<typeof useRemoveUserFromHousehold>;
export const withRemoveUserFromHousehold = withHook(useRemoveUserFromHousehold);
