// Reads lists of ingredients and steps as people paste them and as pages contain them.

type Row = { text: string; section: string | null };

/** The ways in which a row names the part of the recipe that follows it. */
const HEADINGS = [
  /^#+ *(.+?):?$/,
  /^(.{1,80}):$/,
  // Its text can't begin with a dash. Otherwise, a long line of dashes would take hours.
  /^[–—=-]+ *([^\s\d–—=-]\D{0,79}?) *[–—=-]+$/,
  /^(for the(?: [^\s\d.,;]+){1,4})$/i,
  /^((?:to|for) (?:serve|serving|garnish|finish|decorate))$/i,
];

const headingIn = (row: string) => HEADINGS.map(way => row.match(way)?.[1]).find(Boolean);

/** Names that only a part of a recipe can have, even without a colon. */
const PART =
  /^(?:the )?(?:pie |cake |salad )?(?:crust|filling|toppings?|icing|frosting|glaze|dressing|marinade|dough|batter|garnish(?:es)?|streusel|meringue|sauce|salad|base|cakes?|cupcakes|cookies)$/i;

/** "Filling" begins a part of the recipe if an amount follows it. Otherwise, it can be bought. */
const isPart = (row: string, next = '') => PART.test(row) && /^[\p{N}]/u.test(next);

const isRule = (row: string) => /^[–—=-]+$/.test(row);

const isListTitle = (row: string) => /^(?:ingredients|directions|instructions|method)$/i.test(row);

/** Returns a row without its number or bullet, and nothing if it contains only that. */
export const withoutNumber = (row: string) =>
  row
    .replace(/^[•·▢*–-] +/, '')
    .replace(/^\[[ x]?\] */i, '')
    .replace(/^(?:step *\d{1,2}\b[.):–-]*|\d{1,2}[.):])(?: +|$)/i, '')
    .replace(/^\d{0,2}$/, '');

/** Returns the rows of a text, each with the last heading above it. */
export function rowsWithSections(text: string) {
  let section: string | null = null;
  const rows: Row[] = [];
  const written = text
    .split(/\r?\n/)
    .map(part => part.replaceAll('**', '').trim())
    .filter(part => !isRule(part) && withoutNumber(part));
  for (const [index, part] of written.entries()) {
    const row = withoutNumber(part);
    const heading = headingIn(row) ?? headingIn(part);
    if (isListTitle(heading ?? row)) continue;
    if (heading || isPart(row, written[index + 1])) section = heading ?? row;
    else rows.push({ text: row, section });
  }
  return rows;
}
