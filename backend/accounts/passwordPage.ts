import type { IncomingMessage, ServerResponse } from 'node:http';
import { DAY_MINUTES } from '../core/dates/durations.ts';
import type { User } from '../core/graphql/context.ts';
import { callerAddress } from '../core/limits/callerAddress.ts';
import { rateLimit } from '../core/limits/rateLimit.ts';
import { formOf } from '../core/web/formOf.ts';
import { answerLink } from '../core/web/linkPage.ts';
import { escapeHtml } from '../messages/letter.ts';
import { hashPassword, isLongEnough, PASSWORD_TOO_SHORT } from './passwords.ts';
import { isSame } from './provenAddresses.ts';

// A page that a mailed link opens, on which somebody chooses a password. It works
// without the application.

export type Page = {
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

export const passwordField = (label: string, name: string, completion: string) =>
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

export async function servePage(page: Page, request: IncomingMessage, response: ServerResponse) {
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

export const LINK_USED = 'This link has been used already.';

export const answerInvalid = (response: ServerResponse, advice: string) =>
  answerLink(response, 404, 'This link isn’t valid any more', `<p>${advice}</p>`);

export const dayOf = (time: string | number) =>
  new Date(time).toLocaleDateString('en-US', { dateStyle: 'long' });

/** Nobody can find out somebody's address by guessing. */
const guessesOfAddresses = rateLimit(5, DAY_MINUTES);

/** Asks for another address of the account. `advice` is for those who don't know it. */
export const askForAddress = (
  { id }: User,
  address: string,
  { label, advice }: { label: string; advice: string },
) => ({
  question: `<label>${label}<input type="email" name="before" autocomplete="off"></label>`,
  check(form: URLSearchParams) {
    const isRight =
      guessesOfAddresses.allow(String(id)) && isSame(address, form.get('before')?.trim() ?? null);
    return isRight ? undefined : advice;
  },
});
