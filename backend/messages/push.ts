import { all, run } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import { settings } from '../core/settings.ts';
import { pushThroughApple } from './apple.ts';
import { pushThroughFirebase } from './firebase.ts';
import { keepInOutbox } from './outboxFolder.ts';
import type { Push } from './pushMessage.ts';
import { Undeliverable } from './undeliverable.ts';

type Device = { id: string; deviceType: string | null; registrationToken: string };

/** iPhones and iPads register a token of Apple's own service, which Firebase refuses. */
const isFromApple = ({ deviceType }: Device) => ['iOS', 'iPadOS'].includes(deviceType ?? '');

const canReach = (device: Device) =>
  Boolean(isFromApple(device) ? settings.appleKey : settings.firebaseAccount);

const sendTo = (device: Device, push: Push) =>
  isFromApple(device)
    ? pushThroughApple(device.registrationToken, push)
    : pushThroughFirebase(device.registrationToken, push);

/** The device may have registered a new token meanwhile. */
const forgetToken = ({ id, registrationToken }: Device) =>
  run`DELETE FROM devices WHERE id = ${id} AND registrationToken = ${registrationToken}`;

/** Resolves to whether one of the user's devices has received the message. */
export async function pushToDevices({ id, email }: User, push: Push) {
  const known = all<Device>`
    SELECT id, deviceType, registrationToken FROM devices WHERE userId = ${id}`;
  const devices = known.filter(canReach);
  const hasService = settings.appleKey || settings.firebaseAccount;
  if (devices.length === 0 && (known.length > 0 || !hasService)) {
    const { title, body, data } = push;
    keepInOutbox(
      `Push message to: ${email ?? `user ${id}`}\n\n${title}\n${body}\n${JSON.stringify(data)}`,
    );
    return true;
  }
  const results = await Promise.allSettled(devices.map(device => sendTo(device, push)));
  const failures = results.map(result =>
    result.status === 'rejected' ? result.reason : undefined,
  );
  for (const [place, failure] of failures.entries()) {
    if (failure instanceof Undeliverable) forgetToken(devices[place]);
  }
  if (failures.includes(undefined)) return true;
  // Whoever has seen the message on one device needn't get it on the others later.
  const passing = failures.find(failure => !(failure instanceof Undeliverable));
  if (passing) throw passing;
  return false;
}
