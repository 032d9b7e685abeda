import { useSend } from '../../core/graphql/useSend';
import { withHook } from '../../core/withHook';
import {
  PASSWORD_RESET_CODE_MUTATION,
  RESET_PASSWORD_MUTATION,
  RESET_PASSWORD_REQUEST_MUTATION,
} from './signInCatalog';

function useResetPasswordRequest() {
  const send = useSend(RESET_PASSWORD_REQUEST_MUTATION);
  return { resetPasswordRequest: (email: string) => send({ email, useResetCode: true }) };
}

export type WithResetPasswordRequest = ReturnType<typeof useResetPasswordRequest>;
export const withResetPasswordRequest = withHook(useResetPasswordRequest);

const usePasswordResetCodeRequest = () => ({
  passwordResetCodeRequest: useSend(PASSWORD_RESET_CODE_MUTATION),
});
export type WithPasswordResetCodeRequest = ReturnType<typeof usePasswordResetCodeRequest>;
export const withPasswordResetCodeRequest = withHook(usePasswordResetCodeRequest);

function useResetPassword() {
  const send = useSend(RESET_PASSWORD_MUTATION);
  return {
    resetPasswordMutation: (email: string, password: string, resetCode: string) =>
      send({ email, password, resetCode }),
  };
}

export type WithResetPassword = ReturnType<typeof useResetPassword>;
export const withResetPassword = withHook(useResetPassword);
