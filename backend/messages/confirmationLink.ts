import { isSignatureOf, signatureOf } from '../core/database/secret.ts';
import type { User } from '../core/graphql/context.ts';
import { ownAddress } from '../core/web/ownAddress.ts';

export const CONFIRM = '/confirm-address';

const PURPOSE = 'confirm an address';

type Recipient = Pick<User, 'id' | 'email'>;

/**
 * A link only confirms the address to which it was sent, and the user may have entered another one
 * since.
 */
const contentOf = ({ id, email }: Recipient) => `${id} ${email?.toLowerCase()}`;

/** Returns the link with which the owner of the user's address confirms it. */
export const confirmationLink = (user: Recipient) =>
  `${ownAddress()}${CONFIRM}/${user.id}.${signatureOf(PURPOSE, contentOf(user))}`;

export const isConfirmation = (signature: string, user: Recipient) =>
  isSignatureOf(signature, PURPOSE, contentOf(user));
