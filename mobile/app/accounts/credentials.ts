import { isValidEmail } from '../core/utils/emailAddress';

export const MIN_PASSWORD_LENGTH = 6;
/** The maximum length of a name, a phone number or a bio. */
export const LONGEST_TEXT = 100;

/** Returns the message to show under the field, or false when the address is valid. */
export const emailProblem = (email: string) => !isValidEmail(email) && 'INVALID E-MAIL FORMAT';

export const passwordProblem = (password: string) =>
  password.trim().length < MIN_PASSWORD_LENGTH &&
  `PASSWORD MUST BE AT LEAST ${MIN_PASSWORD_LENGTH} CHARACTERS LONG`;
