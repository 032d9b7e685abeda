import type { IncomingMessage, ServerResponse } from 'node:http';
import { userById } from '../accounts/accounts.ts';
import { changePreferences } from '../accounts/userSettings.ts';
import { changed } from '../core/changes/events.ts';
import { isSignatureOf, signatureOf } from '../core/database/secret.ts';
import type { User } from '../core/graphql/context.ts';
import { answerLink } from '../core/web/linkPage.ts';
import { ownAddress } from '../core/web/ownAddress.ts';
import { escapeHtml } from '../messages/letter.ts';
import type { MailKind } from '../messages/tables.ts';
import { KINDS } from './kinds.ts';

export const UNSUBSCRIBE = '/unsubscribe';

const PURPOSE = 'end mails';

/** Returns the address that ends one kind of mail to a user, who needn't sign in for it. */
export function unsubscribeAddress({ id }: Pick<User, 'id'>, kind: MailKind) {
  const subscription = `${id}.${kind}`;
  return `${ownAddress()}${UNSUBSCRIBE}/${subscription}.${signatureOf(PURPOSE, subscription)}`;
}

function subscriptionIn(code = '') {
  const [id, name, signature = ''] = code.split('.');
  const kind = Object.hasOwn(KINDS, name ?? '') ? KINDS[name as MailKind] : undefined;
  if (!kind || !('setting' in kind)) return undefined;
  if (!isSignatureOf(signature, PURPOSE, `${id}.${name}`)) return undefined;
  return { userId: Number(id), setting: kind.setting };
}

const PLACE = 'Profile, Settings, Notifications';

/** Ends a kind of mail by POST, which is also what mail applications send. GET only asks. */
export function serveUnsubscribe(
  code: string,
  { method }: IncomingMessage,
  response: ServerResponse,
) {
  const answer = answerLink.bind(null, response);
  const subscription = subscriptionIn(code);
  if (!subscription) {
    return answer(
      404,
      'This link is incomplete',
      `<p>Please open it from the mail again, or choose your mails in the application: ${PLACE}.</p>`,
    );
  }
  const { userId, setting } = subscription;
  const name = escapeHtml(setting.name);
  if (method !== 'POST') {
    return answer(
      200,
      'Stop these mails?',
      `<p>You will get no more mails of the kind “${name}”.</p>
       <form method="post"><button>Stop these mails</button></form>`,
    );
  }
  const user = userById(userId);
  if (user) {
    changePreferences(userId, setting.off);
    // A device with open settings then shows that the switch is off.
    changed(user.householdId, 'household');
  }
  return answer(
    200,
    'These mails have ended',
    `<p>If you miss them, switch on “${name}” in the application: ${PLACE}.</p>
     <a href="/">Open Larderix</a>`,
  );
}
