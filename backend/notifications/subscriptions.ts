import type { IncomingMessage, ServerResponse } from 'node:http';
import { userById } from '../accounts/accounts.ts';
import { changePreferences } from '../accounts/userSettings.ts';
import { isSignatureOf, signatureOf } from '../core/database/secret.ts';
import { changed } from '../core/events.ts';
import type { User } from '../core/graphql/context.ts';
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

const page = (title: string, body: string) => `<!doctype html>
<html lang="en"><head><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<meta name="robots" content="noindex"><title>${title}</title><style>
body { background: #F2F4F7; color: #333; font: 16px/24px Lato, 'Helvetica Neue', Helvetica, Arial, sans-serif; margin: 0; padding: 48px 16px; }
main { background: white; border-radius: 16px; margin: auto; max-width: 400px; padding: 32px; text-align: center; }
img { display: block; margin: 0 auto 16px; }
h1 { font-size: 24px; line-height: 32px; margin: 0 0 12px; }
p { margin: 0 0 24px; }
button, a { background: #0B7A52; border: 0; border-radius: 24px; box-sizing: border-box; color: white; cursor: pointer;
  display: block; font: inherit; font-weight: bold; padding: 12px 24px; text-decoration: none; width: 100%; }
</style></head><body><main>
<img src="/static/assets/larderix_icon_green.png" width="48" height="48" alt="">
<h1>${title}</h1>${body}</main></body></html>`;

const PLACE = 'Profile, Settings, Notifications';

/**
 * Ends a kind of mail by POST, which is also what mail applications send. GET only asks, because
 * virus scanners open every link in a mail.
 */
export function serveUnsubscribe(
  code: string,
  { method }: IncomingMessage,
  response: ServerResponse,
) {
  const answer = (status: number, title: string, body: string) =>
    response
      .writeHead(status, {
        'content-type': 'text/html; charset=utf-8',
        'cache-control': 'no-store',
      })
      .end(page(title, body));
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
