import { type HTMLElement, parse } from 'node-html-parser';

export type Data = Record<string, unknown>;

/**
 * Without this option, parsing a page with unclosed tags takes cubic time. Some pages only put a
 * margin between amount and food: `<span>2 cups</span><span>flour</span>`.
 */
export const parsePage = (html: string): HTMLElement =>
  parse(html.replace(/<\/span><span\b/gi, '</span> <span'), { parseNoneClosedTags: true });

export const isRecord = (value: unknown): value is Data =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** PHP writes a list that lacks one of its entries as an object: `{"0": "2 eggs", "2": "salt"}`. */
const isNumbered = (value: Data) => Object.keys(value).join('').match(/^\d+$/);

export const listOf = (value: unknown): unknown[] => {
  if (Array.isArray(value)) return value.flat(Infinity);
  if (isRecord(value) && isNumbered(value)) return Object.values(value);
  return value == null ? [] : [value];
};

const ENTITY = /&(?:#\d+|#x[\da-f]+|[a-z]\w{1,30});/i;
const MOST_DECODINGS = 3;

/**
 * Returns the text of a value without HTML. Its line breaks stay. Entities are decoded repeatedly,
 * because some pages encode them twice.
 */
export function plain(value: unknown): string {
  if (typeof value !== 'string' && typeof value !== 'number') return '';
  let text = String(value)
    .replace(/<(?:br|\/?(?:p|li|ul|ol|div|h\d))\b[^>]*>/gi, '\n')
    .replace(/&amp(?![;\w])/g, '&amp;');
  const isCoded = () => text.includes('<') || ENTITY.test(text);
  for (let times = 0; times < MOST_DECODINGS && isCoded(); times++) text = parsePage(text).text;
  return text
    .replace(/[^\S\n]+/g, ' ')
    .replace(/ ?\n\s*/g, '\n')
    .trim();
}

export const oneLine = (value: unknown) => plain(value).replace(/\s+/g, ' ');

export const firstText = (value: unknown) => listOf(value).map(plain).find(Boolean) ?? null;

/** Returns a field of a value that may be an object, or just the text itself. */
export const fieldOf = (value: unknown, ...names: string[]) =>
  listOf(value)
    .flatMap(entry => (isRecord(entry) ? names.map(name => firstText(entry[name])) : plain(entry)))
    .find(Boolean) ?? null;
