import type { HTMLElement } from 'node-html-parser';
import { inSource, rowOf } from './pageLines.ts';
import { type Data, firstText, isRecord, listOf, parsePage, plain } from './pageText.ts';
import { recipeInText } from './recipeInText.ts';

// Finds the recipe in a web page. It can be in a script for search engines, in attributes of the
// elements, or only in the text below headings. All three are converted to the form of the script.

const isRecipe = (value: Data) =>
  listOf(value['@type']).some(type => /(^|[/:])Recipe$/.test(String(type)));

/** Finds the recipes in a value, because pages put them into other objects and lists. */
const recipesWithin = (value: unknown): Data[] => {
  if (Array.isArray(value)) return value.flatMap(recipesWithin);
  if (!isRecord(value)) return [];
  return isRecipe(value) ? [value] : Object.values(value).flatMap(recipesWithin);
};

/** Corrects common mistakes in the JSON of web pages. */
const mended = (json: string) =>
  json
    .replace(/^\s*(?:<!--|\/\*.*?\*\/|\/\/ *<!\[CDATA\[|<!\[CDATA\[)/, '')
    .replace(/(?:-->|\/\/ *\]\]>|\]\]>|;)\s*$/, '')
    .replace(/\\(?!["\\/bfnrtu])/g, '')
    .replace(/\\u(?![\da-f]{4})/gi, 'u')
    .replace(/,\s*([}\]])/g, '$1');

function parsed(text: string): unknown {
  // JSON doesn't allow line breaks within a text, but many pages contain them.
  const json = text.replace(/\p{Cc}+/gu, ' ');
  const isEscaped = /^\s*[[{]\s*&quot;/.test(json);
  for (const attempt of [json, mended(isEscaped ? plain(json) : json)]) {
    try {
      return JSON.parse(attempt);
    } catch {
      // The next correction may work, or another script of the page may be valid.
    }
  }
  return undefined;
}

/**
 * Searches the text for scripts instead of parsing the page, because that takes long and many pages
 * are broken.
 */
const recipesInScripts = (html: string) =>
  [...html.matchAll(/<script\b([^>]*)>(.*?)<\/script\s*>/gis)]
    .filter(([, attributes]) => /ld\+json/i.test(attributes))
    .flatMap(([, , content]) => recipesWithin(parsed(content)));

const ADDRESSES = ['image', 'photo', 'thumbnailUrl', 'video', 'contentUrl', 'embedUrl', 'url'];

const elementsIn = (element: HTMLElement) =>
  element.childNodes.filter((child): child is HTMLElement => child.nodeType === 1);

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

/**
 * Returns the properties of an element. Those of a thing within it belong to that thing: an author
 * also has a name.
 */
function propertiesIn(scope: HTMLElement): Data {
  const data: Record<string, unknown[]> = {};
  const visit = (element: HTMLElement) => {
    const relation = element.getAttribute('rel');
    const names =
      element.getAttribute('itemprop') ??
      element.getAttribute('property') ??
      // The older RDFa, unlike rel="nofollow"
      (relation?.startsWith('v:') ? relation : undefined);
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

/** The classes that recipe plug-ins and the older hRecipe format use. */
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
      .map(selector => page.querySelectorAll(selector).map(rowOf))
      .find(texts => texts.length > 0);
  const found = Object.fromEntries(
    Object.entries(CLASSES).map(([name, selectors]) => [name, textsOf(selectors)]),
  );
  return found.recipeIngredient && found.recipeInstructions ? found : undefined;
}

const ingredientsOf = (recipe: Data) =>
  recipe.recipeIngredient ?? recipe.ingredients ?? recipe.ingredient;
const directionsOf = (recipe: Data) => recipe.recipeInstructions ?? recipe.instructions;

const isFilled = (value: unknown) =>
  listOf(value).some(entry => (isRecord(entry) ? true : plain(entry) !== ''));

/**
 * Returns the first recipe that has ingredients and steps, because some pages also contain an empty
 * one.
 */
function fullest(recipes: Data[]) {
  const withIngredients = recipes.filter(recipe => isFilled(ingredientsOf(recipe)));
  return withIngredients.find(recipe => isFilled(directionsOf(recipe))) ?? withIngredients[0];
}

function recipeInElements(html: string) {
  const page = parsePage(html);
  return fullest(recipesInMarkup(page)) ?? recipeInClasses(page) ?? recipeInText(page);
}

const TITLE = /<title\b[^>]*>([^<]{1,500})/i;

/**
 * Returns the recipes of a page, those that its title names first: a sauce can have a recipe of its
 * own.
 */
function mainFirst(recipes: Data[], html: string) {
  const title = plain(html.match(TITLE)?.[1]).toLowerCase();
  const isNamed = ({ name }: Data) => title.includes(firstText(name)?.toLowerCase() ?? '\n');
  return recipes.toSorted((one, other) => Number(isNamed(other)) - Number(isNamed(one)));
}

/** Completes a recipe that has no ingredients with what the page's elements tell. */
function completed(recipe: Data | undefined, inElements: Data | undefined) {
  if (!recipe || !inElements) return recipe ?? inElements;
  const directions = [recipe, inElements].map(directionsOf).find(isFilled);
  return {
    ...inElements,
    ...recipe,
    recipeIngredient: ingredientsOf(inElements),
    recipeInstructions: directions,
  };
}

export function recipeDataOf(html: string): Data | undefined {
  const inScripts = mainFirst(recipesInScripts(html), html);
  const recipe = fullest(inScripts) ?? completed(inScripts[0], recipeInElements(html));
  return (
    recipe && {
      ...recipe,
      recipeIngredient: ingredientsOf(recipe),
      recipeInstructions: directionsOf(recipe),
    }
  );
}
