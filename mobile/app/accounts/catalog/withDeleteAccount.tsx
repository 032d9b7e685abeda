import { graphql } from '../../core/graphql/graphql';
import { useSend } from '../../core/graphql/useSend';
import { withHook } from '../../core/withHook';

export const DELETE_ACCOUNT_MUTATION = graphql(`
  mutation DeleteAccountMutation {
    deleteAccountMutation {
      success
      message
    }
  }
`);

function useDeleteAccount() {
  const send = useSend(DELETE_ACCOUNT_MUTATION);
  return { deleteAccountMutation: () => send({}) };
}

export type WithDeleteAccountMutation = ReturnType<typeof useDeleteAccount>;
export const withDeleteAccountMutation = withHook(useDeleteAccount);
