import type { Maybe } from '../core/utils/maybe';

type ConnectingStatus = 'VERIFIED' | 'WAITING' | 'CREDENTIALS_ERROR' | 'CAPTCHA_ERROR' | 'ERROR';

const OUTCOMES: Record<string, ConnectingStatus | undefined> = {
  Checking: undefined,
  Invalid: 'CREDENTIALS_ERROR',
  Exception: 'CREDENTIALS_ERROR',
  Error: 'CREDENTIALS_ERROR',
  'Captcha Error': 'CAPTCHA_ERROR',
  Waiting: 'WAITING',
  Unknown: 'WAITING',
  Verified: 'VERIFIED',
};

/** The outcome of a sign-in at a retailer; undefined while it is being tried. */
export const connectingStatusOf = (status: Maybe<string>): ConnectingStatus | undefined =>
  status && status in OUTCOMES ? OUTCOMES[status] : 'ERROR';
