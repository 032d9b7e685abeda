import type { HTMLElement } from 'node-html-parser';
import { type Data, isRecord, listOf, oneLine, parsePage, plain } from './pageText.ts';

// Where pages say what their recipe is: in a script for search engines, in attributes of their own elements, or
// only to people, under headings. All of it is brought into the form of the first.

const isRecipe = (value: Data) =>
  listOf(value['@type']).some(type => /(^|[/:])Recipe$/.test(String(type)));

/** A site may tell of its recipe within a page, a graph or a list. */
const recipesWithin = (value: unknown): Data[] => {
  if (Array.isArray(value)) return value.flatMap(recipesWithin);
  if (!isRecord(value)) return [];
  return isRecipe(value) ? [value] : Object.values(value).flatMap(recipesWithin);
};

/** The ways in which sites get their JSON wrong, mended. */
const mended = (json: string) =>
  json
    .replace(/^\s*(?:<!--|\/\*.*?\*\/|\/\/ *<!\[CDATA\[|<!\[CDATA\[)/, '')
    .replace(/(?:-->|\/\/ *\]\]>|\]\]>|;)\s*$/, '')
    .replace(/\\(?!["\\/bfnrtu])/g, '')
    .replace(/\\u(?![\da-f]{4})/gi, 'u')
    .replace(/,\s*([}\]])/g, '$1');

function parsed(text: string): unknown {
  // Many pages break the lines within a text, which JSON doesn't allow.
  const json = text.replace(/\p{Cc}+/gu, ' ');
  const isEscaped = /^\s*[[{]\s*&quot;/.test(json);
  for (const attempt of [json, mended(isEscaped ? plain(json) : json)]) {
    try {
      return JSON.parse(attempt);
    } catch {
      // The next attempt, or another of the page's scripts, may be in order.
    }
  }
  return undefined;
}

/** Found without reading the page around them, which is often broken, and takes long. */
const recipesInScripts = (html: string) =>
  [...html.matchAll(/<script\b([^>]*)>(.*?)<\/script\s*>/gis)]
    .filter(([, attributes]) => /ld\+json/i.test(attributes))
    .flatMap(([, , content]) => recipesWithin(parsed(content)));

const ADDRESSES = ['image', 'photo', 'thumbnailUrl', 'video', 'contentUrl', 'embedUrl', 'url'];

const elementsIn = (element: HTMLElement) =>
  element.childNodes.filter((child): child is HTMLElement => child.nodeType === 1);

/** Line breaks of the source mean nothing. */
const inSource = (element: HTMLElement) => element.innerHTML.replace(/\s+/g, ' ');

function valueIn(element: HTMLElement, name: string): unknown {
  const attribute = (...names: string[]) =>
    names.map(key => element.getAttribute(key)).find(Boolean);
  if (attribute('itemscope', 'typeof') !== undefined || element.hasAttribute('itemscope')) {
    return propertiesIn(element);
  }
  const told = attribute('content', 'datetime');
  if (told) return told;
  if (ADDRESSES.includes(name)) return attribute('src', 'data-src', 'href') ?? '';
  return inSource(element);
}

/** What the elements below tell of this thing. Things within it keep what is theirs: an author has a name, too. */
function propertiesIn(scope: HTMLElement): Data {
  const data: Record<string, unknown[]> = {};
  const visit = (element: HTMLElement) => {
    const names = element.getAttribute('itemprop') ?? element.getAttribute('property');
    for (const name of names?.split(/\s+/) ?? []) {
      const property = name.replace(/^\w+:/, '');
      data[property] = [...(data[property] ?? []), valueIn(element, property)];
    }
    const isOwnThing = element.hasAttribute('itemscope') || element.hasAttribute('typeof');
    if (!isOwnThing) elementsIn(element).forEach(visit);
  };
  elementsIn(scope).forEach(visit);
  return data;
}

const recipesInMarkup = (page: HTMLElement) =>
  page
    .querySelectorAll('[itemtype], [typeof]')
    .filter(scope =>
      /(^|[/:\s])Recipe\b/.test(
        scope.getAttribute('itemtype') ?? scope.getAttribute('typeof') ?? '',
      ),
    )
    .map(propertiesIn);

/** Classes that plug-ins for recipes write, and the older agreement of that kind. */
const CLASSES = {
  recipeIngredient: [
    '.p-ingredient',
    '.wprm-recipe-ingredient',
    '.tasty-recipes-ingredients li',
    '.recipe-ingredients li',
    '.ingredients li',
    '.ingredient',
  ],
  recipeInstructions: [
    '.wprm-recipe-instruction-text',
    '.tasty-recipes-instructions li',
    '.e-instructions li',
    '.e-instructions',
    '.recipe-instructions li',
    '.instructions li',
    '.directions li',
    '.instructions',
  ],
  name: ['.h-recipe .p-name', '.hrecipe .fn', '.wprm-recipe-name', 'h1'],
};

function recipeInClasses(page: HTMLElement): Data | undefined {
  const textsOf = (selectors: string[]) =>
    selectors
      .map(selector => page.querySelectorAll(selector).map(element => inSource(element)))
      .find(texts => texts.length > 0);
  const found = Object.fromEntries(
    Object.entries(CLASSES).map(([name, selectors]) => [name, textsOf(selectors)]),
  );
  return found.recipeIngredient && found.recipeInstructions ? found : undefined;
}

const PARTS = [
  ['recipeIngredient', /^(the )?(recipe )?ingredients( list)?:?$/i],
  [
    'recipeInstructions',
    /^(the )?(recipe )?(directions|instructions|method|preparation|steps):?$/i,
  ],
] as const;

/** Longer runs of paragraphs go on with something else, such as comments. */
const MOST_PARAGRAPHS = 25;

/** Neither scripts nor attributes: what stands below "Ingredients" and "Directions", as a reader finds it. */
function recipeUnderHeadings(page: HTMLElement): Data | undefined {
  const found: Record<string, { LI: string[]; P: string[] }> = {};
  let part: string | undefined;
  for (const element of page.querySelectorAll('h1, h2, h3, h4, h5, h6, li, p')) {
    const text = oneLine(element.innerHTML);
    const named = PARTS.find(([, heading]) => heading.test(text))?.[0];
    if (named) {
      // The page may repeat them, in a version to print.
      part = found[named] ? undefined : named;
      if (part) found[part] = { LI: [], P: [] };
    } else if (/^H[1-3]$/.test(element.tagName)) part = undefined;
    else if (part && text && (element.tagName === 'LI' || element.tagName === 'P')) {
      found[part][element.tagName].push(inSource(element));
    }
  }
  const rowsOf = (name: string) => {
    const { LI = [], P = [] } = found[name] ?? {};
    return LI.length > 0
      ? LI
      : P.slice(0, MOST_PARAGRAPHS).flatMap(text => plain(text).split('\n'));
  };
  const [recipeIngredient, recipeInstructions] = PARTS.map(([name]) => rowsOf(name));
  const name = page.querySelector('h1')?.innerHTML;
  return recipeIngredient.length > 0 && recipeInstructions.length > 0
    ? { name, recipeIngredient, recipeInstructions }
    : undefined;
}

const ingredientsOf = (recipe: Data) =>
  recipe.recipeIngredient ?? recipe.ingredients ?? recipe.ingredient;
const directionsOf = (recipe: Data) => recipe.recipeInstructions ?? recipe.instructions;

const isFilled = (value: unknown) =>
  listOf(value).some(entry => (isRecord(entry) ? true : plain(entry) !== ''));

/** Of several recipes the first that has ingredients and steps: some pages have an empty one, too. */
function fullest(recipes: Data[]) {
  const withIngredients = recipes.filter(recipe => isFilled(ingredientsOf(recipe)));
  return withIngredients.find(recipe => isFilled(directionsOf(recipe))) ?? withIngredients[0];
}

function recipeInElements(html: string) {
  const page = parsePage(html);
  return fullest(recipesInMarkup(page)) ?? recipeInClasses(page) ?? recipeUnderHeadings(page);
}

export function recipeDataOf(html: string): Data | undefined {
  const recipe = fullest(recipesInScripts(html)) ?? recipeInElements(html);
  return (
    recipe && {
      ...recipe,
      recipeIngredient: ingredientsOf(recipe),
      recipeInstructions: directionsOf(recipe),
    }
  );
}
