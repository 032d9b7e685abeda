import type { ComponentType } from 'react';
import { useSend } from '../../core/graphql/useSend';
import { LOGIN_USER_MUTATION } from './signInCatalog';

const useLoginUser = () => useSend(LOGIN_USER_MUTATION);

export type WithLoginUser = { loginUser: ReturnType<typeof useLoginUser> };

export function withLoginUser<Props extends WithLoginUser>(Screen: ComponentType<Props>) {
  return function LoginUser(props: Omit<Props, keyof WithLoginUser>) {
    return <Screen {...(props as Props)} loginUser={useLoginUser()} />;
  };
}
