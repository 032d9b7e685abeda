import type { IncomingMessage, ServerResponse } from 'node:http';
import { DAY_MINUTES } from '../core/dates/durations.ts';
import { contextOf, type User } from '../core/graphql/context.ts';
import { callerAddress } from '../core/limits/callerAddress.ts';
import { rateLimit } from '../core/limits/rateLimit.ts';
import { settings } from '../core/settings.ts';
import { formOf } from '../core/web/formOf.ts';
import { answerLink } from '../core/web/linkPage.ts';
import { escapeHtml } from '../messages/letter.ts';
import { userById } from './accounts.ts';
import { type FormerAddress, formerAddressWith, takeBack } from './formerAddresses.ts';
import { hashPassword, isLongEnough, PASSWORD_TOO_SHORT } from './passwords.ts';
import { TRIED_TOO_OFTEN, tryPassword } from './passwordTries.ts';
import { disputedBy, isSame, isUnknown, takeOver } from './provenAddresses.ts';
import { resetLinkWith } from './resetLinks.ts';
import { DAYS_VALID } from './wayBackLetter.ts';

// The pages that mailed links open. They work without the application, and on any device.

type Page = {
  title: string;
  /** What happens when the form is sent, as HTML. */
  text: string;
  email: string;
  /** What else the form asks for, as HTML. */
  question?: string;
  /** Returns why the answer isn't accepted. */
  check?: (form: URLSearchParams) => Promise<string | undefined> | string | undefined;
  /** Does it, or returns why not. */
  save: (passwordHash: string, form: URLSearchParams) => string | undefined;
};

const passwordField = (label: string, name: string, completion: string) =>
  `<label>${label}<input type="password" name="${name}" autocomplete="${completion}" required></label>`;

const formOn = ({ text, email, question = '' }: Page, problem?: string) => `
<p>${text}</p>
${problem ? `<p class="problem" role="alert">${escapeHtml(problem)}</p>` : ''}
<form method="post">
<label>E-mail<input type="email" value="${escapeHtml(email)}" autocomplete="username" readonly></label>
${question}
${passwordField('New password', 'password', 'new-password')}
<button>Save</button></form>`;

const DONE = '<p>You can sign in with your new password now.</p><a href="/">Open Larderix</a>';

async function servePage(page: Page, request: IncomingMessage, response: ServerResponse) {
  const ask = (problem?: string) =>
    answerLink(response, problem ? 400 : 200, page.title, formOn(page, problem));
  if (request.method !== 'POST') return ask();
  const form = await formOf(request);
  const password = form.get('password') ?? '';
  if (!isLongEnough(password)) return ask(PASSWORD_TOO_SHORT);
  const wrong = await page.check?.(form);
  if (wrong) return ask(wrong);
  const caller = { callerAddress: callerAddress(request) };
  const problem = page.save(await hashPassword(password, caller), form);
  return problem ? ask(problem) : answerLink(response, 200, 'Your password is saved', DONE);
}

const answerInvalid = (response: ServerResponse, advice: string) =>
  answerLink(response, 404, 'This link isn’t valid any more', `<p>${advice}</p>`);

const whose = (mine: string) => `<fieldset>
<label><input type="radio" name="whose" value="mine" required> ${mine}</label>
<label><input type="radio" name="whose" value="other"> No, it is somebody else’s. I want a new one</label>
</fieldset>`;

const isAnswered = (form: URLSearchParams) =>
  form.has('whose') ? undefined : 'Please say whether the account is yours.';

/** Nobody can find out somebody's address by guessing. */
const guessesOfAddresses = rateLimit(5, DAY_MINUTES);

const NOT_THE_ADDRESS_BEFORE = `The account had another address before. If you don’t remember it, ask for another mail in ${DAYS_VALID} days. Then you needn’t know it.`;

const dayOf = (time: string) => new Date(time).toLocaleDateString('en-US', { dateStyle: 'long' });

/** Returns what has to be asked before the owner of its address gets the account. */
function questionsAbout(user: User): Partial<Page> {
  const before = disputedBy(user);
  if (before) {
    return {
      text: 'Within the last week, somebody has changed the address of their account to this one. Until the week is over, the owner of the former address can take it back. Was it you?',
      question: `${whose('Yes, the account is mine')}
<label>If it is yours: the address that it had before<input type="email" name="before" autocomplete="off"></label>`,
      check(form) {
        if (form.get('whose') !== 'mine') return isAnswered(form);
        const isRight =
          guessesOfAddresses.allow(String(user.id)) &&
          isSame(before, form.get('before')?.trim() ?? null);
        return isRight ? undefined : NOT_THE_ADDRESS_BEFORE;
      },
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
      'It works once, within a day. To get another one, press “Forgot password?” where you sign in.';
    return answerInvalid(response, advice);
  }
  const { userId: id, email } = link;
  const questions = questionsAbout(userById(id) as User);
  const page: Page = {
    title: 'Choose a new password',
    text: 'You will be signed out on all devices.',
    email,
    ...questions,
    save: (passwordHash, form) =>
      resetLinkWith(secret) &&
      takeOver({ id, email }, passwordHash, questions.check && form.get('whose') === 'mine')
        ? undefined
        : 'This link has been used already.',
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
    text: 'The account belongs to this address again, and everybody who uses it now is signed out.',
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
