import { setTimeout } from 'node:timers/promises';
import { createTransport } from 'nodemailer';
import { MINUTE_MS } from '../core/dates/durations.ts';
import type { User } from '../core/graphql/context.ts';
import { memoize } from '../core/memoize.ts';
import { settings } from '../core/settings.ts';
import { confirmationLink } from './confirmationLink.ts';
import { type Letter, letterAsHtml, letterAsText } from './letter.ts';
import { keepInOutbox } from './outboxFolder.ts';
import { Undeliverable } from './undeliverable.ts';

const mailServer = memoize((url: string) =>
  createTransport({
    url,
    connectionTimeout: 10_000,
    greetingTimeout: 10_000,
    socketTimeout: 30_000,
  }),
);

type MailError = Error & { code?: string; responseCode?: number };

/**
 * Whether the mail server will never accept this mail, because of its recipient or its contents.
 */
const isRefusal = ({ code = '', responseCode = 0 }: MailError) =>
  ['EENVELOPE', 'EMESSAGE'].includes(code) && responseCode >= 500;

/** Returns what went wrong, for the log. Mail servers repeat the recipient's address in answers. */
const reasonOf = ({ code, responseCode, message }: MailError) =>
  responseCode ? `The mail server answers ${responseCode} (${code})` : message;

/** With these headers, mail applications show a button that ends this kind of mail. */
const unsubscribeHeaders = (address: string) => ({
  'List-Unsubscribe': `<${address}>`,
  'List-Unsubscribe-Post': 'List-Unsubscribe=One-Click',
});

/** Mail applications show mails with the same name only once. */
const messageIdOf = (name: string) => {
  const [, domain = 'localhost'] = settings.mailSender.match(/@([^\s>]+)/) ?? [];
  return `<${name}@${domain}>`;
};

type Recipient = Pick<User, 'id' | 'emailConfirmed'> & { email: string };

/**
 * Resolves when the mail server has accepted the mail. Rejects if it could not be sent, or if that
 * is unknown. A mail that may be sent again needs a name of its own, which stays the same.
 *
 * Anybody can enter the address of a stranger, who must not read other people's words as
 * those of this service. Until an address is confirmed, letters therefore contain nothing
 * that users have typed.
 */
export async function sendMail({ email: to, ...user }: Recipient, written: Letter, name?: string) {
  const confirmation = user.emailConfirmed ? undefined : confirmationLink({ ...user, email: to });
  const letter = { ...written, confirmation };
  const { subject, unsubscribing } = letter;
  const text = letterAsText(letter);
  const html = letterAsHtml(letter);
  if (!settings.smtpUrl) return keepInOutbox(`To: ${to}\nSubject: ${subject}\n\n${text}`, html);
  try {
    await mailServer(settings.smtpUrl).sendMail({
      from: settings.mailSender,
      // Written as a record, the address can't contain further recipients.
      to: { name: '', address: to },
      subject,
      text,
      html,
      messageId: name && messageIdOf(name),
      headers: {
        'Auto-Submitted': 'auto-generated',
        ...(unsubscribing && unsubscribeHeaders(unsubscribing.address)),
      },
    });
  } catch (error) {
    const reason = reasonOf(error as MailError);
    throw isRefusal(error as MailError) ? new Undeliverable(reason) : new Error(reason);
  }
}

/** When a mail is tried again that nobody asks for a second time. */
const PAUSES_MINUTES = [1, 10, 60, 240];

/** Sends a mail for which nobody waits, also if the mail server can't be reached for some hours. */
export async function mailPatiently(...mail: Parameters<typeof sendMail>) {
  for (const minutes of [...PAUSES_MINUTES, undefined]) {
    try {
      return await sendMail(...mail);
    } catch (error) {
      console.error(`A mail was not sent: ${(error as Error).message}`);
      if (minutes === undefined || error instanceof Undeliverable) return;
      await setTimeout(minutes * MINUTE_MS, undefined, { ref: false });
    }
  }
}
