import { DONE, FURTHER, HOW } from './lineWords.ts';
import type { ListKind } from './listRows.ts';

// What comes along when people copy a recipe from a mail, a PDF or a blog.

/** Letters that PDFs join, such as the "fl" in "flour", and signs that nobody sees. */
const withPlainLetters = (text: string) =>
  text
    .replace(/[\uFB00-\uFB06]/g, letters => letters.normalize('NFKC'))
    .replace(/[\u00AD\u200B\uFEFF]/g, '')
    .replace(/\r\n?|[\u2028\u2029\v\f]/g, '\n')
    .replace(/[^\S\n\t]/g, ' ');

/** What stands in front of a line: "> " in an answered mail, and the emoji for "1". */
const IN_FRONT = /^[ \t]*(?:> ?)*(?:[\d#*]\uFE0F?\u20E3 *)?/gm;

/** "[12/03/26, 18:04:12] Sam: " in a chat */
const SENDER =
  /^\[?\d{1,4}[/.-]\d{1,2}[/.-]\d{1,4},? \d{1,2}:\d\d(?::\d\d)?(?: ?[ap]m)?\]?(?: -)? [^:\n]{1,40}: /gim;

/** "Ingredients: 2 eggs, 1 banana" */
const TITLE_IN_LINE = /^((?:ingredients|method|directions|instructions):) +(?=\S)/gim;

/** "Onions ..... 2" */
const DOTS_BEFORE_AMOUNT = /(?<=\p{L}) ?(?:\.{3,80}|…{1,80}) ?(?=\p{N})/gu;

const LINES_OF_NO_RECIPE = [
  /^(?:hi|hello|hey|dear)(?: [^\s\d]+){0,3}[,!]$/i,
  /^(?:lots of )?(?:love|regards|best wishes|kind regards|best regards|cheers), [^\s\d]+$/i,
  /^sent from my /i,
  /^on .{5,80} wrote:$/i,
  /^page \d+(?: of \d+)?$/i,
  /^https?:\/\/\S+$/i,
  // "#breakfast #healthy"
  /^(?:[#@]\S+\s*){2,}$/,
  // Buttons beside the ingredients
  /^(?:us customary|metric)(?: *[-–—|/]? *(?:us customary|metric))?$/i,
  /^(?:(?:½|\d(?:\/\d)?)x\s*){2,9}$/i,
  /^cook mode\b/i,
  /^(?:print|pin|rate|save|jump to)(?: this| the)? recipe$/i,
  /^nutrition(?:al)?(?: (?:facts|info|information|per serving))?:?$/i,
  /\bcalories: ?\d/i,
  /^(?:qty|quantity|amount)\t/i,
];

/** "Prep time: 20 minutes", "Serves 4" */
const FACTS =
  /^(?:(?:prep|preparation|cook|cooking|total|chilling|resting) time\b|(?:makes|serves|servings|yield|yields):? (?:about )?\d|(?:author|course|cuisine): )/i;

/** A whole line of these belongs to the line above: "2 eggs, lightly / beaten". */
const ONLY_PREPARATION = new RegExp(
  `^(?:(?:${HOW}|${DONE}|${FURTHER}|pieces|chunks|cubes|slices|strips),? ?)+$`,
);
const ENDS_OPEN = new RegExp(`[ ,](?:${HOW}|and|or|of)$`);

/** Mails and PDFs break lines that are longer than this. */
const SHORTEST_FULL_LINE = 45;

/** Returns whether a line only continues the one above, which was too long for a page or a mail. */
function continues(line: string, above: string, kind: ListKind) {
  if (!/^\p{Ll}/u.test(line)) return false;
  if (kind === 'ingredient') return ONLY_PREPARATION.test(line) || ENDS_OPEN.test(above);
  return above.length >= SHORTEST_FULL_LINE && !/[.!?:]$/.test(above);
}

/** Returns the lines of a pasted text that belong to a recipe, each of them whole. */
export function linesOfRecipe(text: string, kind: ListKind) {
  const lines: string[] = [];
  const written = withPlainLetters(text)
    .replace(IN_FRONT, '')
    .replace(SENDER, '')
    .replace(TITLE_IN_LINE, '$1\n')
    .replace(DOTS_BEFORE_AMOUNT, ': ')
    // "Choco- / late"
    .replace(/(?<=\p{Ll}{2})-\n *(?=\p{Ll}{2})/gu, '');
  for (const line of written.split('\n').map(part => part.trim())) {
    const above = lines.at(-1);
    if (LINES_OF_NO_RECIPE.some(other => other.test(line))) continue;
    if (kind === 'ingredient' && FACTS.test(line)) continue;
    if (above && continues(line, above, kind)) lines[lines.length - 1] = `${above} ${line}`;
    else lines.push(line);
  }
  return lines;
}
