import { useSend } from '../../core/graphql/useSend';
import { withHook } from '../../core/withHook';
import { LOGIN_USER_MUTATION } from './signInCatalog';

const useLoginUser = () => ({ loginUser: useSend(LOGIN_USER_MUTATION) });
export type WithLoginUser = ReturnType<typeof useLoginUser>;
export const withLoginUser = withHook(useLoginUser);
