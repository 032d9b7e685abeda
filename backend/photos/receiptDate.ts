const MONTHS = ['jan', 'feb', 'mar', 'apr', 'may', 'jun', 'jul', 'aug', 'sep', 'oct', 'nov', 'dec'];
const monthOf = (name: string) => MONTHS.indexOf(name.slice(0, 3).toLowerCase()) + 1;
const NAME = '(jan|feb|mar|apr|may|jun|jul|aug|sep|oct|nov|dec)[a-z]*';

function dayOf(year: string | number, month: string | number, day: string | number) {
  const fullYear = Number(year) < 100 ? 2000 + Number(year) : Number(year);
  const date = new Date(Date.UTC(fullYear, Number(month) - 1, Number(day)));
  const isDay =
    date.getUTCMonth() === Number(month) - 1 &&
    Number(day) > 0 &&
    fullYear >= 2000 &&
    fullYear < 2100;
  return isDay ? date.toISOString().slice(0, 10) : undefined;
}

/** Returns whether the month comes before the day, as it does where people pay in dollars. */
const isAmerican = (rows: string[]) => !rows.some(row => /[£€]\d+\.\d\d/.test(row));

const forms: [RegExp, (parts: string[], rows: string[]) => string | undefined][] = [
  [/\b(\d{4})-(\d\d)-(\d\d)\b/, ([year, month, day]) => dayOf(year, month, day)],
  [
    /\b(\d{1,2})[/.-](\d{1,2})[/.-](\d{4}|\d\d)\b/,
    ([first, second, year], rows) =>
      (isAmerican(rows) && dayOf(year, first, second)) || dayOf(year, second, first),
  ],
  [
    new RegExp(`\\b(\\d{1,2})[ -]${NAME}[ ,-]+(\\d{4}|\\d\\d)\\b`, 'i'),
    ([day, month, year]) => dayOf(year, monthOf(month), day),
  ],
  [
    new RegExp(`\\b${NAME} (\\d{1,2}),? (\\d{4})\\b`, 'i'),
    ([month, day, year]) => dayOf(year, monthOf(month), day),
  ],
];

function dateIn(row: string, rows: string[]) {
  for (const [form, read] of forms) {
    const parts = row.match(form);
    const day = parts && read(parts.slice(1), rows);
    if (day) return day;
  }
}

/**
 * Returns the row with each digit in turn replaced by a zero, because a zero may have been read as
 * another digit.
 */
const withZeros = (row: string) =>
  [...row.matchAll(/[2689]/g)].map(({ index }) => `${row.slice(0, index)}0${row.slice(index + 1)}`);

/** Returns the date on which the receipt was printed, such as "2026-03-14". */
export function dateOn(rows: string[]) {
  for (const row of rows) {
    const day = dateIn(row, rows);
    if (day) return day;
  }
  const mended = rows.flatMap(row => withZeros(row).flatMap(other => dateIn(other, rows) ?? []));
  return new Set(mended).size === 1 ? mended[0] : undefined;
}
