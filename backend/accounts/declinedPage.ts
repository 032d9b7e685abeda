import type { IncomingMessage, ServerResponse } from 'node:http';
import { contextOf, type User } from '../core/graphql/context.ts';
import { callerAddress } from '../core/limits/callerAddress.ts';
import { settings } from '../core/settings.ts';
import { answerLink } from '../core/web/linkPage.ts';
import { stateOfDeclined, takeDeclined } from './declinedAccounts.ts';
import {
  answerInvalid,
  askForAddress,
  dayOf,
  LINK_USED,
  type Page,
  servePage,
} from './passwordPage.ts';
import type { ResetLink } from './resetLinks.ts';

/** The link in the mail to somebody who has said that an account isn't theirs. */
export function serveDeclined(
  user: User,
  link: ResetLink,
  request: IncomingMessage,
  response: ServerResponse,
) {
  const { isUsed, opensAt } = stateOfDeclined(user, link);
  if (isUsed) {
    return answerInvalid(
      response,
      'Somebody uses the earlier account. If it is you, on another device, you can give it an address there, in the settings.',
    );
  }
  if (opensAt > Date.now()) {
    return answerLink(
      response,
      403,
      'Please come back later',
      `<p>If nobody uses the earlier account until ${dayOf(opensAt)}, you can get it back then with the same link. It may belong to somebody who is only away.</p>`,
    );
  }
  const caller = contextOf(null, { callerAddress: callerAddress(request) });
  const page: Page = {
    title: 'Get the earlier account back',
    text: 'It has this address again then, in place of your present account. Where you are signed in to that one, you keep it, too, and can give it another address.',
    email: link.email,
    ...(user.email &&
      askForAddress(user, user.email, {
        label: 'The address that it has now',
        advice: `The earlier account has another address. If you don’t remember it, please write to ${settings.supportEmail}.`,
      })),
    save: passwordHash => (takeDeclined(link, passwordHash, caller) ? undefined : LINK_USED),
  };
  return servePage(page, request, response);
}
