import { MINUTE_MS } from '../core/dates/durations.ts';

/** Push services accept a token for an hour. */
const USED_FOR_MS = 50 * MINUTE_MS;

/**
 * Messages share one token for most of an hour, because the services refuse callers who sign in all
 * the time. `forget` is for a token that was refused.
 */
export function sharedToken<Account>(signIn: (account: Account) => Promise<string>) {
  let shared: { token: Promise<string>; until: number } | undefined;
  const forget = () => {
    shared = undefined;
  };
  const get = (account: Account) => {
    if (!shared || shared.until < Date.now()) {
      shared = { token: signIn(account), until: Date.now() + USED_FOR_MS };
      shared.token.catch(forget);
    }
    return shared.token;
  };
  return { get, forget };
}
