import { graphql } from '../../core/data/graphql';

export const DELETE_ACCOUNT_MUTATION = graphql(`
  mutation DeleteAccountMutation {
    deleteAccountMutation {
      success
      message
    }
  }
`);
