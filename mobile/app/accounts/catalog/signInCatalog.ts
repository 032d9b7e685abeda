import { graphql } from '../../core/data/graphql';

export const LOGIN_USER_MUTATION = graphql(`
  mutation loginUser($email: String!, $password: String!) {
    loginUser(input: { email: $email, password: $password }) {
      ok
      user {
        id
        email
        token
      }
      message
    }
  }
`);

export const REGISTER_MUTATION = graphql(`
  mutation RegisterUser(
    $email: String
    $password: String
    $firstName: String
    $lastName: String
    $invitingUser: String
    $isRegistered: Boolean
  ) {
    registerUser(
      input: {
        email: $email
        password: $password
        firstName: $firstName
        lastName: $lastName
        invitingUser: $invitingUser
        isRegistered: $isRegistered
      }
    ) {
      ok
      user {
        id
        email
        token
      }
      message
    }
  }
`);

export const EMAIL_TAKEN_QUERY = graphql(`
  query emailTakenQuery($email: String!) {
    emailTaken(email: $email)
  }
`);

export const APPLE_LOGIN_MUTATION = graphql(`
  mutation appleLoginMutation(
    $firstName: String
    $lastName: String
    $userId: String!
    $identityToken: String!
    $authorizationCode: String
  ) {
    appleLogin(
      firstName: $firstName
      lastName: $lastName
      userId: $userId
      identityToken: $identityToken
      authorizationCode: $authorizationCode
    ) {
      message
      token
      user {
        id
        email
        dateJoined
      }
    }
  }
`);

export const ASSOCIATE_ACCOUNT_WITH_APPLE_MUTATION = graphql(`
  mutation associateAccountWithAppleMutation(
    $firstName: String
    $lastName: String
    $userId: String!
    $identityToken: String!
    $authorizationCode: String
  ) {
    associateAccountWithApple(
      firstName: $firstName
      lastName: $lastName
      userId: $userId
      identityToken: $identityToken
      authorizationCode: $authorizationCode
    ) {
      message
      success
      token
    }
  }
`);

export const FACEBOOK_LOGIN_MUTATION = graphql(`
  mutation facebookLogin($accessToken: String) {
    facebookLogin(accessToken: $accessToken) {
      user {
        id
        email
        dateJoined
      }
      token
      message
    }
  }
`);

export const ASSOCIATE_ACCOUNT_WITH_FACEBOOK_MUTATION = graphql(`
  mutation associateAccountWithFacebookMutation($accessToken: String!) {
    associateAccountWithFacebook(accessToken: $accessToken) {
      message
      success
      token
    }
  }
`);

export const RESET_PASSWORD_REQUEST_MUTATION = graphql(`
  mutation resetPasswordRequest($email: String!, $useResetCode: Boolean) {
    resetPasswordRequest(input: { email: $email, useResetCode: $useResetCode }) {
      ok
      message
    }
  }
`);

export const PASSWORD_RESET_CODE_MUTATION = graphql(`
  mutation passwordResetCodeRequest($email: String!, $resetCode: String!) {
    passwordResetCodeRequest(input: { email: $email, resetCode: $resetCode }) {
      ok
      message
    }
  }
`);

export const RESET_PASSWORD_MUTATION = graphql(`
  mutation resetPasswordMutation($email: String, $password: String!, $resetCode: String) {
    resetPassword(input: { email: $email, password: $password, resetCode: $resetCode }) {
      ok
      message
    }
  }
`);
