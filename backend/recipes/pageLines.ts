import { type HTMLElement, type Node, NodeType } from 'node-html-parser';
import { oneLine } from './pageText.ts';

/** A line of a page, with the rank of its heading. Entries are those of lists. */
export type Line = { text: string; rank: number; isEntry: boolean };

/** Texts that aren't in a heading rank below all headings. */
export const LOWEST_RANK = 7;

const isElement = (node: Node): node is HTMLElement => node.nodeType === NodeType.ELEMENT_NODE;

const UNSEEN = /^(?:HEAD|SCRIPT|STYLE|NOSCRIPT|TEMPLATE|NAV|BUTTON|SELECT|SVG)$/;
const IN_LINE =
  /^(?:A|ABBR|B|CITE|CODE|EM|FONT|I|LABEL|MARK|Q|S|SMALL|SPAN|STRONG|SUB|SUP|T[DH]|TIME|U)$/;

/** Leaves out drawings, because browsers don't show their titles: a tick before each ingredient. */
const withoutDrawings = (html: string) =>
  html
    .split(/<svg\b/i)
    .map((part, place) => (place === 0 ? part : part.replace(/^.*?<\/svg\s*>/is, '')))
    .join(' ');

/** Returns the source without its line breaks, which browsers don't show, either. */
export const inSource = (element: HTMLElement) =>
  withoutDrawings(element.innerHTML).replace(/\s+/g, ' ');

/** Returns an entry of a list without the entries of the lists within it. */
export const rowOf = (element: HTMLElement) =>
  element.tagName === 'LI' ? inSource(element).replace(/<[uo]l\b.*$/i, '') : inSource(element);

/** Returns the outermost lists in an element. */
const listsWithin = (element: HTMLElement): HTMLElement[] =>
  element.childNodes
    .filter(isElement)
    .flatMap(child => (/^[UO]L$/.test(child.tagName) ? child : listsWithin(child)));

/** Browsers don't nest elements so deeply, either. */
const DEEPEST = 1000;

/** Returns the lines of a page as a browser shows them. */
export function linesOf(page: HTMLElement): Line[] {
  const lines: Line[] = [];
  let text = '';
  const add = (line: Line) => {
    if (line.text) lines.push(line);
  };
  const endLine = () => {
    add({ text: oneLine(text), rank: LOWEST_RANK, isEntry: false });
    text = '';
  };
  const visitEntry = (entry: HTMLElement, depth: number) => {
    const row = rowOf(entry);
    // A link to a place in the page is part of its table of contents.
    if (/<a\b[^>]*\bhref=["']?#/i.test(row)) return;
    add({ text: oneLine(row), rank: LOWEST_RANK, isEntry: true });
    for (const list of listsWithin(entry)) visit(list, depth + 1);
  };
  const visitContents = ({ tagName, childNodes }: HTMLElement, depth: number) => {
    const isInLine = IN_LINE.test(tagName);
    if (!isInLine) endLine();
    else if (/^T/.test(tagName)) text += ' ';
    for (const child of childNodes) visit(child, depth + 1);
    if (!isInLine) endLine();
  };
  const visit = (node: Node, depth: number) => {
    if (depth > DEEPEST) return;
    if (!isElement(node)) {
      if (node.nodeType === NodeType.TEXT_NODE) text += node.rawText;
      return;
    }
    const { tagName } = node;
    if (UNSEEN.test(tagName)) return;
    const [, rank] = tagName.match(/^H([1-6])/) ?? [];
    if (!rank && tagName !== 'LI') return visitContents(node, depth);
    endLine();
    if (rank) add({ text: oneLine(rowOf(node)), rank: Number(rank), isEntry: false });
    else visitEntry(node, depth);
  };
  for (const child of page.childNodes) visit(child, 0);
  endLine();
  return lines;
}
