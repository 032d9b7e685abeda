import { useQuery } from '@apollo/client/react';
import type { VariablesOf } from '../../core/graphql/graphql';
import { useSend } from '../../core/graphql/useSend';
import { withHook } from '../../core/withHook';
import { EMAIL_TAKEN_QUERY, REGISTER_MUTATION } from './signInCatalog';

const useRegister = () => ({ registerUser: useSend(REGISTER_MUTATION) });
export type WithRegisterMutation = ReturnType<typeof useRegister>;
export const withRegisterMutation = withHook(useRegister);

export const withEmailTakenQuery = withHook(({ email }: VariablesOf<typeof EMAIL_TAKEN_QUERY>) => ({
  emailTakenQuery: useQuery(EMAIL_TAKEN_QUERY, { variables: { email } }),
}));
