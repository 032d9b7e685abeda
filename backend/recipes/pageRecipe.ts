import { recipeDataOf } from './pageData.ts';
import {
  type Data,
  fieldOf,
  firstText,
  isRecord,
  listOf,
  oneLine,
  parsePage,
  plain,
} from './pageText.ts';

/** What a web page says of its recipe. Lists are texts with a row for each entry, and "# " before a heading. */
export type PageRecipe = {
  title: string;
  description: string | null;
  publisher: string | null;
  imageUrl: string | null;
  videoUrl: string | null;
  servings: number | null;
  prepTimeSeconds: number | null;
  cookTimeSeconds: number | null;
  timeSeconds: number | null;
  courses: string[];
  cuisines: string[];
  ingredients: string;
  directions: string;
};

const LONGEST_TITLE = 200;
const LONGEST_TEXT = 5000;
const LONGEST_STEP = 1500;
/** As many as a recipe may have: one with more is worth having without the rest. */
const MOST_ROWS = 200;
const LONGEST_INGREDIENT = 500;
const MOST_SERVINGS = 1000;
/** Vanilla extract takes the longest. */
const MOST_SECONDS = 183 * 86_400;

const SECONDS: Record<string, number> = { d: 86_400, h: 3600, m: 60, s: 1 };

/** Reads "PT1H30M", and what sites write in its place: "P1H", "PT0D1H0M", "1 hour 30 mins", "1½ hours". */
function secondsOf(value: unknown) {
  const text = (fieldOf(value, 'maxValue', 'value', 'minValue') ?? '')
    .replace(/^\d+$/, minutes => `${minutes} m`)
    .replace(/[½¼¾]/g, sign => String({ '½': '.5', '¼': '.25', '¾': '.75' }[sign]))
    .replace(/(\d) (?=\.)/g, '$1')
    // Before the "T" stand years and months.
    .replace(/^P.*?(?:\d+D)?T/i, date => date.match(/\d+D/i)?.[0] ?? '');
  const seconds = [...text.matchAll(/(\d*\.?\d+)\s*(d|h|m|s)/gi)].reduce(
    (sum, [, number, unit]) => sum + Number(number) * SECONDS[unit.toLowerCase()],
    0,
  );
  return seconds > 0 && seconds <= MOST_SECONDS ? Math.round(seconds) : null;
}

/** Of "1 pie (8 servings)" the servings count. */
function servingsOf(value: unknown) {
  const text = fieldOf(value, 'value', 'name') ?? '';
  const [, said] = text.match(/(\d+)[-–\d ]*(?:serving|portion|people|person)/i) ?? [];
  const count = Number(said ?? text.match(/\d+/)?.[0]);
  return count > 0 && count <= MOST_SERVINGS ? count : null;
}

/** In a list each entry is a line, wherever its text breaks; a single text may hold all lines. */
function ingredientsIn(value: unknown): string {
  const entries = listOf(value).map(entry => {
    if (!isRecord(entry)) return entry;
    return entry.itemListElement
      ? ingredientsIn(entry.itemListElement)
      : fieldOf(entry, 'text', 'name');
  });
  return entries
    .map(entries.length > 1 ? oneLine : plain)
    .filter(Boolean)
    .join('\n');
}

/** Some sites write a whole page into one step. */
function inSteps(text: string) {
  const numbered = /^(?:step )?1[.):]\s/i.test(text)
    ? text.replace(/\s+(?=(?:step )?\d{1,2}[.):]\s+[A-Z])/gi, '\n')
    : text;
  return numbered
    .split('\n')
    .filter(row => !/^(?:step )?\d{0,2}[.):]?$/i.test(row))
    .flatMap(row => (row.length > LONGEST_STEP ? shortened(row) : row))
    .join('\n');
}

function shortened(row: string) {
  const parts = [''];
  for (const sentence of row.match(/[^.!?]{1,1000}[.!?]*\s*/g) ?? []) {
    if (parts[parts.length - 1].length + sentence.length > LONGEST_STEP) parts.push('');
    parts[parts.length - 1] += sentence;
  }
  return parts.map(part => part.trim());
}

const isStep = (entry: Data) => listOf(entry['@type']).some(type => /Step$/.test(String(type)));

/** Steps, sections of steps, or one long text. */
const directionsIn = (value: unknown): string =>
  listOf(value)
    .map(entry => {
      if (!isRecord(entry)) return inSteps(plain(entry));
      const own = plain(firstText(entry.text) ?? firstText(entry.description));
      const steps = directionsIn(entry.itemListElement ?? entry.steps);
      if (!steps) return inSteps(own || oneLine(firstText(entry.name)));
      if (isStep(entry)) return own || steps.replaceAll('\n', ' ');
      const heading = oneLine(firstText(entry.name));
      return heading ? `# ${heading}\n${steps}` : steps;
    })
    .filter(Boolean)
    .join('\n');

const SMALL_PICTURE = 500;

/** How wide a picture is, as far as the page or its address says so. */
function widthOf(picture: unknown) {
  if (isRecord(picture) && Number.parseInt(fieldOf(picture.width, 'value') ?? '', 10)) {
    return Number.parseInt(fieldOf(picture.width, 'value') ?? '', 10);
  }
  const address = fieldOf(picture, 'url', 'contentUrl') ?? '';
  const said =
    address.match(/[-_/](\d{2,4})x\d{2,4}\b/) ??
    address.match(/[?&](?:w|width|resize)=(\d{2,4})\b/);
  if (said) return Number(said[1]);
  return /thumb/i.test(address) ? SMALL_PICTURE - 1 : undefined;
}

/** The recipe's first large picture; else the one that the page shows where it is shared. */
function pictureOf(data: Data, html: string) {
  const own = listOf(data.image ?? data.photo);
  const large = own.find(picture => (widthOf(picture) ?? SMALL_PICTURE) >= SMALL_PICTURE);
  const shared = meta(html, 'og:image') ?? meta(html, 'twitter:image');
  const [first] = own;
  return fieldOf(large, 'url', 'contentUrl') ?? shared ?? fieldOf(first, 'url', 'contentUrl');
}

function meta(html: string, name: string) {
  const element = html
    .match(/<meta\b[^>]*>/gi)
    ?.find(tag => tag.includes(`"${name}"`) || tag.includes(`'${name}'`));
  return element && parsePage(element).querySelector('meta')?.getAttribute('content');
}

const firstRows = (text: string, longest: number) =>
  text
    .split('\n')
    .slice(0, MOST_ROWS)
    .map(row => row.slice(0, longest))
    .join('\n');

const namesIn = (value: unknown) =>
  listOf(value).flatMap(entry =>
    (fieldOf(entry, 'name') ?? '')
      .split(/[,;/\n]/)
      .map(name => name.trim())
      .filter(Boolean),
  );

export function recipeOfPage(html: string, address: URL): PageRecipe | null {
  const data = recipeDataOf(html);
  const title = data && oneLine(firstText(data.name) ?? meta(html, 'og:title'));
  const ingredients = ingredientsIn(data?.recipeIngredient);
  if (!data || !title || !ingredients) return null;
  const absolute = (link?: string | null) => (link && URL.parse(link, address)?.href) || null;
  return {
    title: title.slice(0, LONGEST_TITLE),
    ingredients: firstRows(ingredients, LONGEST_INGREDIENT),
    directions: firstRows(directionsIn(data.recipeInstructions), LONGEST_STEP + 500),
    description: firstText(data.description ?? data.summary)?.slice(0, LONGEST_TEXT) ?? null,
    publisher:
      meta(html, 'og:site_name') ||
      fieldOf(data.publisher, 'name') ||
      address.hostname.replace(/^www\./, ''),
    imageUrl: absolute(pictureOf(data, html)),
    videoUrl: absolute(fieldOf(data.video, 'contentUrl', 'embedUrl')),
    servings: servingsOf(data.recipeYield ?? data.yield),
    prepTimeSeconds: secondsOf(data.prepTime),
    cookTimeSeconds: secondsOf(data.cookTime),
    timeSeconds: secondsOf(data.totalTime),
    courses: namesIn(data.recipeCategory),
    cuisines: namesIn(data.recipeCuisine),
  };
}

/** Named by the server, or at the beginning of the page itself. */
function charsetOf(body: Uint8Array, contentType: string) {
  const start = Buffer.from(body.subarray(0, 4096)).toString('latin1');
  return [contentType, start]
    .map(text => text.match(/charset\s*=\s*["']?([\w-]+)/i)?.[1])
    .find(name => name && isCharset(name));
}

function isCharset(name: string) {
  try {
    return Boolean(new TextDecoder(name));
  } catch {
    return false;
  }
}

/** Pages that don't say how they are written are mostly UTF-8; what isn't, comes from older days. */
function textOf(body: Uint8Array, contentType: string) {
  const charset = charsetOf(body, contentType);
  if (charset) return new TextDecoder(charset).decode(body);
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(body);
  } catch {
    return new TextDecoder('windows-1252').decode(body);
  }
}

/** Reads a page as it arrived. */
export const recipeInPage = (body: Uint8Array, contentType: string, address: string) =>
  recipeOfPage(textOf(body, contentType), new URL(address));
