// Reads lists of ingredients and steps as people paste them and as pages contain them.

type Row = { text: string; section: string | null };

/** The ways in which a row names the part of the recipe that follows it. */
const HEADINGS = [
  /^#+ *(.+?):?$/,
  /^(.{1,80}):$/,
  // Its text can't begin with a dash. Otherwise, a long line of dashes would take hours.
  /^[–—=-]+ *([^\s\d–—=-]\D{0,79}?) *[–—=-]+$/,
  /^(for the(?: [^\s\d.,;]+){1,4})$/i,
];

const headingIn = (row: string) => HEADINGS.map(way => row.match(way)?.[1]).find(Boolean);

const isRule = (row: string) => /^[–—=-]+$/.test(row);

const isListTitle = (row: string) =>
  /^(?:ingredients|directions|instructions|method)$/i.test(headingIn(row) ?? row);

/** Returns the rows of a text, each with the last heading above it. `clean` may empty a row. */
export function rowsWithSections(text: string, clean = (row: string) => row) {
  let section: string | null = null;
  const rows: Row[] = [];
  for (const row of text.split(/\r?\n/).map(part => part.replaceAll('**', '').trim())) {
    if (isListTitle(row) || isRule(row)) continue;
    const heading = headingIn(row);
    if (heading) section = heading;
    else if (clean(row)) rows.push({ text: clean(row), section });
  }
  return rows;
}

/** Returns a step without its number or bullet, and nothing if the row contains only that. */
export const withoutNumber = (step: string) =>
  step
    .replace(/^[•·▢*–-] +/, '')
    .replace(/^(?:step *\d{1,2}\b[.):–-]*|\d{1,2}[.):])(?: +|$)/i, '')
    .replace(/^\d{0,2}$/, '');
