import { useSend } from '../../core/graphql/useSend';
import { withHook } from '../../core/withHook';
import {
  LOGIN_USER_MUTATION,
  PASSWORD_RESET_CODE_MUTATION,
  REGISTER_MUTATION,
  RESET_PASSWORD_MUTATION,
  RESET_PASSWORD_REQUEST_MUTATION,
} from './signInCatalog';

const useLoginUser = () => ({ loginUser: useSend(LOGIN_USER_MUTATION) });
export type WithLoginUser = ReturnType<typeof useLoginUser>;
export const withLoginUser = withHook(useLoginUser);

const useRegister = () => ({ registerUser: useSend(REGISTER_MUTATION) });
export type WithRegisterMutation = ReturnType<typeof useRegister>;
export const withRegisterMutation = withHook(useRegister);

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
