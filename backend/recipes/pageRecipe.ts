import { writtenAmount } from './formatLine.ts';
import { inShortSteps, LONGEST_STEP, withoutNumber } from './listRows.ts';
import { MOST_SECONDS } from './longestRecipe.ts';
import { foodsMissingIn, ingredientsInSteps } from './missingIngredients.ts';
import { recipeDataOf } from './pageData.ts';
import { textOf } from './pageEncoding.ts';
import { isIngredient, isScanty } from './pageLists.ts';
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
import { fullerList } from './recipeInText.ts';
import { eachIngredient } from './severalIngredients.ts';

/**
 * The recipe of a web page. Lists are texts with a line for each entry, and headings begin with "#
 * ".
 */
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
  /** True if the page seems to tell only a part of the ingredients. */
  mayLackIngredients: boolean;
};

const LONGEST_TITLE = 200;
const LONGEST_TEXT = 5000;
const LONGEST_ADDRESS = 2000;
/** Pages have a few categories, of some words each. */
const MOST_NAMES = 20;
const LONGEST_NAME = 100;
/** The greatest number of rows in a recipe. Further ones are left out. */
const MOST_ROWS = 200;
const LONGEST_INGREDIENT = 500;
const MOST_SERVINGS = 1000;

/** Durations and servings take a few words. Others may be there to keep the reader busy. */
const LONGEST_FACT = 200;
const factOf = (value: unknown, ...names: string[]) =>
  (fieldOf(value, ...names) ?? '').slice(0, LONGEST_FACT);

const SECONDS: Record<string, number> = { d: 86_400, h: 3600, m: 60, s: 1 };

/**
 * Reads a duration such as "PT1H30M", and other forms that sites use: "P1H", "PT0D1H0M", "1 hour 30
 * mins", "1½ hours".
 */
function secondsOf(value: unknown) {
  const text = factOf(value, 'maxValue', 'value', 'minValue')
    .replace(/^\d+$/, minutes => `${minutes} m`)
    .replace(/[½¼¾]/g, sign => String({ '½': '.5', '¼': '.25', '¾': '.75' }[sign]))
    .replace(/(\d) (?=\.)/g, '$1')
    // The text before the "T" may contain years and months, of which only the days are used.
    .replace(/^P.*?(?:\d+D)?T/i, date => date.match(/\d+D/i)?.[0] ?? '');
  const seconds = [...text.matchAll(/(\d*\.?\d+)\s*(d|h|m|s)/gi)].reduce(
    (sum, [, number, unit]) => sum + Number(number) * SECONDS[unit.toLowerCase()],
    0,
  );
  return seconds > 0 && seconds <= MOST_SECONDS ? Math.round(seconds) : null;
}

/**
 * Finds a number of pieces, such as "12 muffins". "2 cups" and "1 loaf" don't tell how many people
 * can eat.
 */
const PIECES =
  /(?<!\d)(?:[2-9]|\d{2,})(?!\d|[- ]?(?:cups?|ml|k?g|oz|ounces?|lbs?|pounds?|pints?|quarts?|l|lit(?:er|re)s?|inch(?:es)?|cm)\b|["”″])|^1$/i;

/** Returns the number of servings, which is 8 in "1 pie (8 servings)". */
function servingsOf(value: unknown) {
  // Of "1" and "1 loaf", only the longer text tells what is meant.
  const [text = ''] = listOf(value)
    .map(entry => factOf(entry, 'value', 'name'))
    .toSorted((one, other) => other.length - one.length);
  const inPieces = text.replace(/(\d[\d.]*)(?: ?(?:-|–|to) ?\d+)? dozen/gi, (_, dozens) =>
    String(dozens * 12),
  );
  const [said] = [
    /\d+(?=[-–\d ]*(?:serving|portion|people|person))/i,
    /(?<=\bserves\D{0,10})\d+/i,
    PIECES,
  ].flatMap(way => inPieces.match(way) ?? []);
  const count = Number(said);
  return count > 0 && count <= MOST_SERVINGS ? count : null;
}

/**
 * Each entry of a list is one ingredient, even if its text contains line breaks. A single text may
 * contain all ingredients, one in each line.
 */
function ingredientsIn(value: unknown): string[] {
  const entries = listOf(value);
  return entries
    .flatMap(entry => {
      if (!isRecord(entry)) return entries.length > 1 ? oneLine(entry) : plain(entry).split('\n');
      if (entry.itemListElement) {
        const heading = oneLine(firstText(entry.name));
        return [...(heading ? [`# ${heading}`] : []), ...ingredientsIn(entry.itemListElement)];
      }
      const parts = ['amount', 'value', 'unitText'].map(name => fieldOf(entry, name));
      parts.push(fieldOf(entry, 'text', 'name'));
      return oneLine(parts.filter(Boolean).join(' '));
    })
    .filter(Boolean);
}

/** Recipe plug-ins put the cook's own brackets into further ones: "salt ((to taste))". */
const withoutDoubleBrackets = (text: string) =>
  text.replace(/\(\(((?:[^()\n]|\([^()\n]*\))*)\)\)/g, '($1)');

/** Some pages contain computed amounts: "0.33333334326744 cup" is "1/3 cup". */
const withFractions = (text: string) =>
  text.replace(/\b\d+\.\d{4,}\b/g, amount => writtenAmount(Number(amount)));

/** "0 as required salt" */
const withoutZeros = (text: string) =>
  text.replace(/^0 (?=as (?:required|needed)|to taste)/gim, '');

/** Splits a long text into steps, because some sites write the whole recipe into one. */
function inSteps(text: string) {
  const numbered = /^(?:step )?1[.):]\s/i.test(text)
    ? text.replace(/(?<!step)\s+(?=(?:step )?\d{1,2}[.):]\s+[A-Z])/gi, '\n')
    : text;
  return numbered.split('\n').map(withoutNumber).filter(Boolean).flatMap(inShortSteps).join('\n');
}

const isStep = (entry: Data) => listOf(entry['@type']).some(type => /Step$/.test(String(type)));

/** Returns the directions, which can be a list of steps, sections with steps, or one long text. */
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

/** The end of a sentence, but not "350 degrees F. Bake" or "2 tbsp. Parmesan" */
const BETWEEN_SENTENCES =
  /(?<=[\p{Ll}\d)][.!])(?<!\b(?:tbsp|tsp|oz|lbs?|mins?|hrs?|approx|pkg)\.) (?=\p{Lu})/u;
const FEWEST_SENTENCES = 4;
const MOST_SENTENCES = 50;

/** Some pages write all steps into one paragraph, in which nobody finds the next one while cooking. */
function paragraphInSteps(directions: string) {
  const sentences = directions.includes('\n') ? [] : directions.split(BETWEEN_SENTENCES);
  const areSteps = sentences.length >= FEWEST_SENTENCES && sentences.length <= MOST_SENTENCES;
  return areSteps ? sentences.join('\n') : directions;
}

const SMALL_PICTURE = 500;

/** Returns the width of a picture if the page or the picture's address contains it. */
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

/**
 * Returns the recipe's first large picture, or else the one that the page offers for sharing it.
 */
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
      .filter(name => name && name.length <= LONGEST_NAME),
  );

/** So many foods in the steps aren't only mentioned: "serve with oats". */
const LEAST_MISSING = 2;

/**
 * Returns the ingredients that a page tells to search engines, or else those in its text, because some
 * pages tell only the first ones or leave out the amounts.
 */
function ingredientsOf(data: Data, directions: string, html: string, { isTextRead }: Reading) {
  const told = ingredientsIn(data.recipeIngredient).slice(0, MOST_ROWS).flatMap(eachIngredient);
  const isDoubtful = isScanty(told) || foodsMissingIn(told.join('\n'), directions).length > 0;
  if (!isDoubtful || !isTextRead) return { ingredients: told, mayLackIngredients: isDoubtful };
  const fuller = fullerList(parsePage(html), told);
  const isTold = told.some(isIngredient);
  const ingredients = fuller ?? (isTold ? told : [...told, ...ingredientsInSteps(directions)]);
  const isPart = foodsMissingIn(ingredients.join('\n'), directions).length >= LEAST_MISSING;
  return { ingredients, mayLackIngredients: isPart || !(fuller || isTold) };
}

type Reading = {
  /** If the data for search engines are doubtful, the whole text of the page is read, too. */
  isTextRead: boolean;
};

export function recipeOfPage(
  html: string,
  address: URL,
  reading: Reading = { isTextRead: true },
): PageRecipe | null {
  const data = recipeDataOf(html);
  const title = data && oneLine(firstText(data.name) ?? meta(html, 'og:title'));
  if (!data || !title) return null;
  const written = paragraphInSteps(directionsIn(data.recipeInstructions));
  const directions = firstRows(written, LONGEST_STEP + 500);
  const { ingredients, mayLackIngredients } = ingredientsOf(data, directions, html, reading);
  const rows = firstRows(ingredients.join('\n'), LONGEST_INGREDIENT);
  if (!rows && reading.isTextRead) return null;
  const absolute = (link?: string | null) => {
    const found = link && link.length <= LONGEST_ADDRESS && URL.parse(link, address);
    return found ? found.href : null;
  };
  const publisher =
    meta(html, 'og:site_name') ||
    fieldOf(data.publisher, 'name') ||
    address.hostname.replace(/^www\./, '');
  return {
    title: title.slice(0, LONGEST_TITLE),
    ingredients: withFractions(withoutZeros(withoutDoubleBrackets(rows))),
    directions,
    mayLackIngredients,
    description: firstText(data.description ?? data.summary)?.slice(0, LONGEST_TEXT) ?? null,
    publisher: publisher.slice(0, LONGEST_TITLE),
    imageUrl: absolute(pictureOf(data, html)),
    videoUrl: absolute(fieldOf(data.video, 'contentUrl', 'embedUrl')),
    servings: servingsOf(data.recipeYield ?? data.yield),
    prepTimeSeconds: secondsOf(data.prepTime),
    cookTimeSeconds: secondsOf(data.cookTime),
    timeSeconds: secondsOf(data.totalTime),
    courses: namesIn(data.recipeCategory).slice(0, MOST_NAMES),
    cuisines: namesIn(data.recipeCuisine).slice(0, MOST_NAMES),
  };
}

/**
 * Reads the recipe from the answer of a web server. Where it may lack ingredients, `recipeInWholePage`
 * looks for them.
 */
export const recipeInPage = (body: Uint8Array, contentType: string, address: string) =>
  recipeOfPage(textOf(body, contentType), new URL(address), { isTextRead: false });

/** Takes longer, and too long for some pages. */
export const recipeInWholePage = (body: Uint8Array, contentType: string, address: string) =>
  recipeOfPage(textOf(body, contentType), new URL(address));
