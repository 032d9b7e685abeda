import { settings } from '../core/settings.ts';
import type { Letter } from '../messages/letter.ts';

export const DAYS_VALID = 7;

export type Event = { subject: string; whatHappened: string };

export const NEW_ADDRESS: Event = {
  subject: 'Your Larderix account has another address',
  whatHappened:
    'Your account had this e-mail address until now. Somebody has replaced it by another one.',
};

export const FIRST_PASSWORD: Event = {
  subject: 'Your Larderix account has a password now',
  whatHappened:
    'Until now, only a social network opened your account. Somebody has added a password, with which it can also be opened.',
};

/**
 * Returns the letter about a change, with a link that takes it back if the owner can prove who they
 * are.
 */
export const letterAbout = (
  { subject, whatHappened }: Event,
  link: string | undefined,
  asksForPassword: boolean,
): Letter => ({
  subject,
  title: 'Was it you?',
  paragraphs: [
    whatHappened,
    link
      ? `If it wasn’t you, take your account back within ${DAYS_VALID} days. You then choose a new password, and everybody else is signed out.`
      : `If it wasn’t you, please write to ${settings.supportEmail}.`,
    asksForPassword
      ? 'If it was you, or if you have never used Larderix, there is nothing to do.'
      : 'If it was you, there is nothing to do.',
  ],
  button: link ? { label: 'Take it back', address: link } : undefined,
});
