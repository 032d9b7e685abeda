import dayjs from 'dayjs';
import customParseFormat from 'dayjs/plugin/customParseFormat';
import utc from 'dayjs/plugin/utc';

dayjs.extend(customParseFormat);
dayjs.extend(utc);

/** How dates that the user picks travel between screens: "October 22nd, 2026". */
export const DATE_TEXT_PATTERN = 'MMMM Do, YYYY';

/** The picked day, in the form in which dates are answered: as midnight in UTC. */
export function readPickedDate(text: string) {
  const date = dayjs.utc(text, DATE_TEXT_PATTERN);
  return date.isValid() ? date.format('YYYY-MM-DDTHH:mm:ss[Z]') : undefined;
}
