import type { IncomingMessage, ServerResponse } from 'node:http';
import { changed } from '../core/changes/events.ts';
import { answerLink } from '../core/web/linkPage.ts';
import { isConfirmation } from '../messages/confirmationLink.ts';
import { changeUser, userById } from './accounts.ts';

/** Confirms by POST that an address belongs to the user. GET only asks. */
export function serveConfirmation(
  code = '',
  { method }: IncomingMessage,
  response: ServerResponse,
) {
  const [id, signature = ''] = code.split('.');
  const user = userById(Number(id));
  if (!user || !isConfirmation(signature, user)) {
    return answerLink(
      response,
      404,
      'This link isn’t valid',
      '<p>It is incomplete, or the account has another address by now.</p>',
    );
  }
  if (method !== 'POST') {
    return answerLink(
      response,
      200,
      'Is this your address?',
      `<p>Please confirm it only if you use Larderix. Its mails can then also name what you have written yourself.</p>
       <form method="post"><button>Yes, it is mine</button></form>`,
    );
  }
  changeUser(user.id, { emailConfirmed: true });
  changed(user.householdId, 'household');
  return answerLink(
    response,
    200,
    'Thank you',
    '<p>Your address is confirmed.</p><a href="/">Open Larderix</a>',
  );
}
