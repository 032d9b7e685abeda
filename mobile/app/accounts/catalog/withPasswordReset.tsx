import type { ComponentType } from 'react';
import { useSend } from '../../core/graphql/useSend';
import { withHook } from '../../core/withHook';
import {
  PASSWORD_RESET_CODE_MUTATION,
  RESET_PASSWORD_MUTATION,
  RESET_PASSWORD_REQUEST_MUTATION,
} from './signInCatalog';

function useResetPasswordRequest() {
  const send = useSend(RESET_PASSWORD_REQUEST_MUTATION);
  return (email: string) => send({ email, useResetCode: true });
}

export type WithResetPasswordRequest = {
  resetPasswordRequest: ReturnType<typeof useResetPasswordRequest>;
};

export function withResetPasswordRequest<Props extends WithResetPasswordRequest>(
  Screen: ComponentType<Props>,
) {
  return function ResetPasswordRequest(props: Omit<Props, keyof WithResetPasswordRequest>) {
    return <Screen {...(props as Props)} resetPasswordRequest={useResetPasswordRequest()} />;
  };
}

const usePasswordResetCodeRequest = () => ({
  passwordResetCodeRequest: useSend(PASSWORD_RESET_CODE_MUTATION),
});
export type WithPasswordResetCodeRequest = ReturnType<typeof usePasswordResetCodeRequest>;
export const withPasswordResetCodeRequest = withHook(usePasswordResetCodeRequest);

function useResetPassword() {
  const send = useSend(RESET_PASSWORD_MUTATION);
  return (email: string, password: string, resetCode: string) =>
    send({ email, password, resetCode });
}

export type WithResetPassword = { resetPasswordMutation: ReturnType<typeof useResetPassword> };

export function withResetPassword<Props extends WithResetPassword>(Screen: ComponentType<Props>) {
  return function ResetPassword(props: Omit<Props, keyof WithResetPassword>) {
    return <Screen {...(props as Props)} resetPasswordMutation={useResetPassword()} />;
  };
}
