import { acceptedFields } from '../core/changes/changeTimes.ts';
import { changeRow, transaction, withoutNulls } from '../core/database/database.ts';
import type { Context, User } from '../core/graphql/context.ts';
import type { Arguments, UpdateUserInput } from '../core/graphql/contract.d.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { refused } from '../core/refusals/errors.ts';
import { settings } from '../core/settings.ts';
import { smallVersionOf } from '../core/web/smallPictures.ts';
import { uploadedPath } from '../core/web/storedPictures.ts';
import { expectPicture } from '../core/web/uploads.ts';
import { ANSWERS } from '../schema/answers.ts';
import {
  changeUser,
  endSessions,
  isEmailAddress,
  isTooLong,
  storedAddress,
  TEXT_TOO_LONG,
  userByEmail,
} from './accounts.ts';
import { announceFirstPassword, leaveAddress } from './formerAddresses.ts';
import { countLookUp } from './knownAddresses.ts';
import { hashPassword, isLongEnough, isPassword, PASSWORD_TOO_SHORT } from './passwords.ts';
import { TRIED_TOO_OFTEN, tryPassword } from './passwordTries.ts';
import { isSame } from './provenAddresses.ts';

async function whyNot(user: User, changes: UpdateUserInput, context: Context) {
  const { password, currentPassword, isRegistered } = changes;
  const email = changes.email == null ? undefined : storedAddress(changes.email);
  const { firstName, lastName, profileBio, phoneNumber } = changes;
  if ([firstName, lastName, profileBio, phoneNumber].some(isTooLong)) return TEXT_TOO_LONG;
  if (isRegistered && !user.isRegistered && !(email && password)) {
    return 'An e-mail address and a password are needed to register';
  }
  if (email !== undefined && !isEmailAddress(email)) return 'Please enter a valid e-mail address';
  if (typeof password !== 'string') return null;
  if (!isLongEnough(password)) return PASSWORD_TOO_SHORT;
  const verdict = user.passwordHash && (await tryPassword(user, currentPassword ?? '', context));
  if (verdict === 'too many tries') return TRIED_TOO_OFTEN;
  // If the answer to the first request was lost, the new password is already the current one.
  const isWrong = verdict === 'wrong' && !(await isPassword(password, user.passwordHash, context));
  return isWrong ? ANSWERS.wrongCurrentPassword : null;
}

/** Only this part of a user is told, because the answers to changes are stored for a year. */
const profileOf = ({ email, firstName, lastName, profileBio, phoneNumber }: User) => ({
  email,
  firstName,
  lastName,
  profileBio,
  phoneNumber,
});

async function updateUser({ input: changes }: Arguments['Mutation.updateUser'], context: Context) {
  const { changeTime } = context;
  const asking = context.requireUser();
  const refusal = (message: string) => ({ ok: false, message, result: profileOf(asking) });
  const reason = await whyNot(asking, changes, context);
  if (reason) return refusal(reason);

  const email = changes.email == null ? undefined : storedAddress(changes.email);
  const { password, firstName, lastName, profileBio, phoneNumber, rememberDietsAllergens } =
    changes;
  const passwordHash = password ? await hashPassword(password, context) : undefined;
  const user = context.renewUser();
  // Checked after the last `await`: until then somebody else may have taken the address.
  if (email && (userByEmail(email)?.id ?? user.id) !== user.id) {
    countLookUp(context);
    return refusal(ANSWERS.emailTaken);
  }
  const texts = withoutNulls({ firstName, lastName, profileBio, phoneNumber });
  const preferences = withoutNulls({ rememberDietsAllergens });
  transaction(() => {
    if (email && !isSame(email, user.email)) leaveAddress(user, context);
    else if (passwordHash) announceFirstPassword(user);
    changeUser(user.id, {
      email,
      emailConfirmed: email && email !== user.email ? false : undefined,
      passwordHash,
      ...acceptedFields('users', user.id, texts, changeTime),
      isRegistered: changes.isRegistered || undefined,
    });
    changeRow(
      'userSettings',
      user.id,
      acceptedFields('userSettings', user.id, preferences, changeTime),
    );
    if (passwordHash && user.passwordHash) endSessions(user.id, context.session);
  });
  return { ok: true, result: profileOf(context.renewUser()) };
}

export const profileResolvers = defineResolvers({
  Query: {
    me: (_, __, { user }) => user,
    connectStoresOnboardingEnabled: (_, __, { user }) => (user ? settings.beginsWithStores : null),
  },
  Mutation: {
    updateUser: (_, given, context) => updateUser(given, context),

    getProfilePictureUploadUrlMutation: (_, __, context) => expectPicture(context),
    async updateProfilePictureUrlMutation(_, { url }, context) {
      const user = context.requireUser();
      const profilePictureUrl = uploadedPath(user, url);
      if (!profilePictureUrl)
        return refused('The picture could not be uploaded. Please try again.');
      const profilePictureThumbUrl = await smallVersionOf(profilePictureUrl, context);
      changeUser(user.id, { profilePictureUrl, profilePictureThumbUrl });
    },
  },
});
