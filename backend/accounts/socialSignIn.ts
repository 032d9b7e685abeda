import { one } from '../core/database/database.ts';
import type { Context, User } from '../core/graphql/context.ts';
import type { Arguments } from '../core/graphql/contract.d.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { refused } from '../core/refusals/errors.ts';
import { changeUser, createUser, userByEmail } from './accounts.ts';
import { keepPermission } from './applePermissions.ts';
import { noteVerified } from './provenAddresses.ts';
import { signIn } from './signIn.ts';
import { appleIdentity, facebookIdentity, type SocialIdentity } from './socialIdentities.ts';
import { sessionToken } from './tokens.ts';

const NOT_VERIFIED = 'This sign-in could not be verified';
const HAS_ACCOUNT = 'Your e-mail address has an account already. Please log in as you did before.';

const ownerOf = ({ socialNetwork, socialId }: SocialIdentity) =>
  one<User>`SELECT * FROM users WHERE socialNetwork = ${socialNetwork} AND socialId = ${socialId}`;

/** Returns what is stored about a person whom a social network has introduced. */
const accountOf = ({ isEmailVerified, ...identity }: SocialIdentity) => ({
  ...identity,
  emailConfirmed: isEmailVerified ? 1 : 0,
  provenEmail: isEmailVerified ? identity.email : null,
  isRegistered: 1,
});

async function socialSignIn(identity: SocialIdentity | null, context: Context) {
  if (!identity) return { message: NOT_VERIFIED };
  const known = ownerOf(identity);
  // An address from a social network doesn't prove that the existing account with this address
  // belongs to the same person.
  if (!known && identity.email && userByEmail(identity.email)) return { message: HAS_ACCOUNT };
  if (known && identity.isEmailVerified) noteVerified(known, identity.email);
  const user = known ?? createUser(accountOf(identity));
  signIn(context, user);
  return { user, token: await sessionToken(user) };
}

async function associate(identity: SocialIdentity | null, context: Context) {
  const guest = context.renewUser();
  if (!identity) return refused(NOT_VERIFIED);
  const owner = ownerOf(identity);
  if (owner) return { success: true, token: await sessionToken(owner) };
  if (guest.isRegistered) return refused('You are already registered');
  if (identity.email && userByEmail(identity.email)) return refused(HAS_ACCOUNT);
  changeUser(guest.id, {
    ...accountOf(identity),
    firstName: identity.firstName || guest.firstName,
    lastName: identity.lastName || guest.lastName,
  });
  return {};
}

type AppleCredential = Arguments['Mutation.appleLogin'];
type Enter<Answer> = (identity: SocialIdentity | null, context: Context) => Promise<Answer>;

async function enterWithApple<Answer>(
  enter: Enter<Answer>,
  { identityToken, authorizationCode, ...names }: AppleCredential,
  context: Context,
) {
  const identity = await appleIdentity(identityToken, names);
  const answer = await enter(identity, context);
  const owner = identity && ownerOf(identity);
  if (owner) keepPermission(owner.id, authorizationCode);
  return answer;
}

export const socialSignInResolvers = defineResolvers({
  Query: {
    socialNetwork: (_, __, { user }) => user?.socialNetwork,
  },
  Mutation: {
    appleLogin: (_, credential, context) => enterWithApple(socialSignIn, credential, context),
    facebookLogin: async (_, { accessToken }, context) =>
      socialSignIn(await facebookIdentity(accessToken ?? ''), context),
    associateAccountWithApple: (_, credential, context) =>
      enterWithApple(associate, credential, context),
    associateAccountWithFacebook: async (_, { accessToken }, context) =>
      associate(await facebookIdentity(accessToken), context),
  },
});
