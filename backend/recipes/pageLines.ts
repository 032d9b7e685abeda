import { type HTMLElement, type Node, NodeType } from 'node-html-parser';
import { type ListKind, listBegunBy } from './listRows.ts';
import { type Data, oneLine, plain } from './pageText.ts';

// Reads the recipe of a page without data about it, as many blogs have it: below a line "Ingredients"
// and a line "Directions".

type Line = { text: string; rank: number; isEntry: boolean };

/** Texts that aren't in a heading rank below all headings. */
const LOWEST_RANK = 7;

const isElement = (node: Node): node is HTMLElement => node.nodeType === NodeType.ELEMENT_NODE;

const UNSEEN = /^(?:HEAD|SCRIPT|STYLE|NOSCRIPT|TEMPLATE|NAV|BUTTON|SELECT)$/;
const IN_LINE =
  /^(?:A|ABBR|B|CITE|CODE|EM|FONT|I|LABEL|MARK|Q|S|SMALL|SPAN|STRONG|SUB|SUP|T[DH]|TIME|U)$/;

/** Removes the line breaks of the source, because browsers don't show them. */
export const inSource = (element: HTMLElement) => element.innerHTML.replace(/\s+/g, ' ');

/** Returns an entry of a list without the entries of the lists within it. */
export const rowOf = (element: HTMLElement) =>
  element.tagName === 'LI' ? inSource(element).replace(/<[uo]l\b.*$/i, '') : inSource(element);

/** Returns the outermost lists in an element. */
const listsWithin = (element: HTMLElement): HTMLElement[] =>
  element.childNodes
    .filter(isElement)
    .flatMap(child => (/^[UO]L$/.test(child.tagName) ? child : listsWithin(child)));

/** Returns the lines of a page as a browser shows them. */
function linesOf(page: HTMLElement): Line[] {
  const lines: Line[] = [];
  let text = '';
  const add = (line: Line) => {
    if (line.text) lines.push(line);
  };
  const endLine = () => {
    add({ text: oneLine(text), rank: LOWEST_RANK, isEntry: false });
    text = '';
  };
  const visit = (node: Node) => {
    if (!isElement(node)) {
      if (node.nodeType === NodeType.TEXT_NODE) text += node.rawText;
      return;
    }
    const { tagName } = node;
    if (UNSEEN.test(tagName)) return;
    const rank = Number(tagName.match(/^H(\d)/)?.[1] ?? LOWEST_RANK);
    if (rank < LOWEST_RANK || tagName === 'LI') {
      endLine();
      // A link to a place in the page is part of its table of contents.
      const row = rowOf(node);
      if (tagName === 'LI' && /<a\b[^>]*\bhref=["']?#/i.test(row)) return;
      add({ text: oneLine(row), rank, isEntry: tagName === 'LI' });
      if (tagName === 'LI') listsWithin(node).forEach(visit);
    } else {
      const isInLine = IN_LINE.test(tagName);
      if (!isInLine) endLine();
      else if (/^T/.test(tagName)) text += ' ';
      node.childNodes.forEach(visit);
      if (!isInLine) endLine();
    }
  };
  page.childNodes.forEach(visit);
  endLine();
  return lines;
}

/** Headings that end a list even if they stand below its own heading. */
const OTHER_PARTS =
  /\b(?:notes?|tips?|nutrition|equipment|tools|video|comments?|reviews?|related|similar|more|share|storage|faqs?|questions?|you may|leave a|did you)\b/i;

/** Lines behind the text of a blog. */
const END_OF_TEXT =
  /^(?:posted (?:by|in|on)|filed under|labels|tags|categories|share this|email this|(?:\d+|no) comments?|leave a|notes?|tips?|nutrition)\b/i;

/** More lines than this aren't part of the recipe but, for example, comments. */
const MOST_LINES = 25;

/** The lines below a heading: entries of lists, and other ones. */
type Found = { list: ListKind; rank: number; entries: string[]; others: string[] };

const isNoHeading = (row: string) => !row.startsWith('# ');

function partsIn(lines: Line[]) {
  const parts: Found[] = [];
  let part: Found | undefined;
  for (const { text, rank, isEntry } of lines) {
    const list = listBegunBy(text);
    if (list) {
      part = { list, rank: Math.min(rank, 3), entries: [], others: [] };
      parts.push(part);
    } else if (!part) continue;
    else if (rank === LOWEST_RANK) {
      if (END_OF_TEXT.test(text)) part = undefined;
      else part[isEntry ? 'entries' : 'others'].push(text);
    } else if (rank <= part.rank || OTHER_PARTS.test(text)) part = undefined;
    else for (const rows of [part.entries, part.others]) rows.push(`# ${text}`);
  }
  return parts;
}

const rowsOf = ({ entries, others }: Found) =>
  entries.some(isNoHeading) ? entries : others.slice(0, MOST_LINES);

/** Finds what a short line tells of the whole recipe, such as "Prep time: 15 minutes". */
const toldIn = (lines: Line[], fact: RegExp) =>
  lines.flatMap(({ text }) => (text.length < 100 && text.match(fact)?.[1]) || [])[0];

export function recipeInText(page: HTMLElement): Data | undefined {
  const lines = linesOf(page);
  const parts = partsIn(lines);
  // The page may repeat the recipe in a version for printing.
  const rowsUnder = (list: ListKind) =>
    parts
      .filter(part => part.list === list)
      .map(rowsOf)
      .find(rows => rows.some(isNoHeading));
  const recipeIngredient = rowsUnder('ingredient');
  const recipeInstructions = rowsUnder('direction');
  if (!recipeIngredient || !recipeInstructions) return undefined;
  // The only large heading of some blogs is the blog's name.
  const title = ['.entry-title', '.post-title', 'h1', 'title']
    .map(selector => plain(page.querySelector(selector)?.innerHTML))
    .find(Boolean);
  return {
    name: title,
    recipeIngredient,
    recipeInstructions,
    recipeYield: toldIn(lines, /^(?:serves|servings|makes|yields?)\b:? *(.+)/i),
    prepTime: toldIn(lines, /\bprep(?:aration)?(?: time)?: *([^|•,;]+)/i),
    cookTime: toldIn(lines, /\bcook(?:ing)?(?: time)?: *([^|•,;]+)/i),
  };
}
