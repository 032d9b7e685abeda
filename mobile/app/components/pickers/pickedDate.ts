import dayjs from '../../core/utils/dayjs';

/** The form in which screens exchange the dates that users pick: "October 22nd, 2026". */
export const DATE_TEXT_PATTERN = 'MMMM Do, YYYY';

/** Returns the picked day as midnight in UTC, like the dates of the back end. */
export function readPickedDate(text: string) {
  const date = dayjs.utc(text, DATE_TEXT_PATTERN);
  return date.isValid() ? date.format('YYYY-MM-DDTHH:mm:ss[Z]') : undefined;
}
