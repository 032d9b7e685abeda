import type { IncomingMessage, ServerResponse } from 'node:http';
import { contextOf, type User } from '../core/graphql/context.ts';
import { callerAddress } from '../core/limits/callerAddress.ts';
import { settings } from '../core/settings.ts';
import { userById } from './accounts.ts';
import { offerWayBack } from './declinedAccounts.ts';
import { serveDeclined } from './declinedPage.ts';
import { type FormerAddress, formerAddressWith, takeBack } from './formerAddresses.ts';
import {
  answerInvalid,
  askForAddress,
  dayOf,
  LINK_USED,
  type Page,
  passwordField,
  servePage,
} from './passwordPage.ts';
import { TRIED_TOO_OFTEN, tryPassword } from './passwordTries.ts';
import { disputedBy, isSame, isUnknown, takeOver } from './provenAddresses.ts';
import { resetLinkWith } from './resetLinks.ts';
import { DAYS_VALID } from './wayBackLetter.ts';

// The pages that mailed links open. They work without the application, and on any device.

const whose = (mine: string) => `<fieldset>
<label><input type="radio" name="whose" value="mine" required> ${mine}</label>
<label><input type="radio" name="whose" value="other"> No, it is somebody else’s. I want a new one</label>
</fieldset>`;

const isAnswered = (form: URLSearchParams) =>
  form.has('whose') ? undefined : 'Please say whether the account is yours.';

/** Returns what has to be asked before the owner of its address gets the account. */
function questionsAbout(user: User): Partial<Page> {
  const before = disputedBy(user);
  if (before) {
    const { question, check } = askForAddress(user, before, {
      label: 'If it is yours: the address that it had before',
      advice: `The account had another address before. If you don’t remember it, ask for another mail in ${DAYS_VALID} days. Then you needn’t know it.`,
    });
    return {
      text: 'Within the last week, somebody has changed the address of their account to this one. Until the week is over, the owner of the former address can take it back. Was it you?',
      question: `${whose('Yes, the account is mine')}${question}`,
      check: form => (form.get('whose') === 'mine' ? check(form) : isAnswered(form)),
    };
  }
  if (!isUnknown(user)) return {};
  return {
    text: `An account was made with this address on ${dayOf(user.dateJoined)}. If it wasn’t you, somebody has mistyped theirs. Is the account yours?`,
    question: whose('Yes, I have used it before'),
    check: isAnswered,
  };
}

/** The link in a mail that somebody has asked for who has forgotten the password. */
export function serveReset(secret = '', request: IncomingMessage, response: ServerResponse) {
  const link = resetLinkWith(secret);
  if (!link) {
    const advice =
      'It works once, within a day. If your new password doesn’t work, press “Forgot password?” where you sign in.';
    return answerInvalid(response, advice);
  }
  const { userId: id, email } = link;
  const user = userById(id) as User;
  if (!isSame(user.email, email)) return serveDeclined(user, link, request, response);
  const questions = questionsAbout(user);
  const page: Page = {
    title: 'Choose a new password',
    text: 'You will be signed out on all devices.',
    email,
    ...questions,
    save(passwordHash, form) {
      const isTheirs = questions.check && form.get('whose') === 'mine';
      if (!resetLinkWith(secret) || !takeOver({ id, email }, passwordHash, isTheirs))
        return LINK_USED;
      if (isTheirs === false) offerWayBack(id, email);
    },
  };
  return servePage(page, request, response);
}

const NOT_THE_FORMER = `This was not the password of your account. If you have forgotten it, please write to ${settings.supportEmail}.`;

/** Returns the function that checks the password that the account had with this address. */
const checkFormer =
  ({ userId, passwordHash }: FormerAddress, request: IncomingMessage) =>
  async (form: URLSearchParams) => {
    const context = contextOf(null, { callerAddress: callerAddress(request) });
    const user = { ...(userById(userId) as User), passwordHash };
    const verdict = await tryPassword(user, form.get('former') ?? '', context);
    if (verdict === 'too many tries') return TRIED_TOO_OFTEN;
    return verdict === 'wrong' ? NOT_THE_FORMER : undefined;
  };

/** The link in a mail to the former address of an account. */
export function serveTakingBack(secret = '', request: IncomingMessage, response: ServerResponse) {
  const former = formerAddressWith(secret);
  if (!former) {
    return answerInvalid(
      response,
      'It works once, within seven days, as long as the account exists.',
    );
  }
  const page: Page = {
    title: 'Take your account back',
    text: 'The account will belong to this address again, and everybody who uses it now will be signed out.',
    email: former.email,
    ...(former.asksForPassword && {
      question: passwordField('Your password before the change', 'former', 'current-password'),
      check: checkFormer(former, request),
    }),
    save: passwordHash =>
      takeBack(former, passwordHash)
        ? undefined
        : 'This isn’t possible any more: the link was used, or the address belongs to another account.',
  };
  return servePage(page, request, response);
}
