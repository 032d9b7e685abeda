import { graphql } from '../../core/graphql/graphql';

export const DELETE_ACCOUNT_MUTATION = graphql(`
  mutation DeleteAccountMutation {
    deleteAccountMutation {
      success
      message
    }
  }
`);
