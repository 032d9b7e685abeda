import { readFileSync } from 'node:fs';
import { DAY_MS } from '../core/dates/durations.ts';
import { wordsMeantBy } from '../foods/whichFood.ts';
import type { RecipeSearch } from '../recipes/recipeFilters.ts';

// The articles are written in a text file: "#" begins an article, "?" a question, and the lines
// below a title describe the article. An article's recipes are found by a search.

export type Article = {
  id: number;
  urlSlug: string;
  title: string;
  subtitle: string;
  metaDatePublished: string;
  food?: string;
  tags: string[];
  /** The foods whose pictures are shown on the cover. */
  cover: string[];
  recipes: RecipeSearch;
  answers: { question: string; answer: string }[];
};

const SEARCHES: Record<string, (value: string) => RecipeSearch> = {
  // The search term puts those recipes first that are named after the food.
  food: name => ({ ingredientFilters: [name], searchTerm: name }),
  cuisine: name => ({ cuisineFilters: [name] }),
  course: name => ({ courseFilters: [name] }),
  diet: name => ({ dietFilters: [name] }),
  words: words => ({ searchTerm: words }),
};

const DINNERS = ['Main Dishes', 'Soups', 'Salads'];

const dietsAmong = (tags: string[]) => ['Vegetarian', 'Vegan'].filter(diet => tags.includes(diet));

/**
 * Returns the filters that an article's tags set for its recipes: a vegan article offers no roast.
 */
const filtersOfTags = (tags: string[], subject: string): RecipeSearch => ({
  dietFilters: dietsAmong(tags),
  // An article on avocados may lead to any meal, but one on Greek dinners to no breakfast.
  ...(tags.includes('Dinner') &&
    !['food', 'course'].includes(subject) && { courseFilters: DINNERS }),
});

const FIRST_DAY = Date.UTC(2026, 1, 2, 12);

const slugOf = (title: string) =>
  title
    .toLowerCase()
    .replace(/['’]/g, '')
    .replace(/[^a-z]+/g, '-')
    .replace(/^-|-$/g, '');

const listOf = (text = '') => text.split(', ').filter(Boolean);

function articleOf(text: string, place: number): Article {
  const [title, ...rows] = text.trim().split('\n');
  const facts = Object.fromEntries(
    rows.slice(0, 3).map(row => row.split(': ') as [string, string]),
  );
  const [subject] = Object.keys(facts);
  const tags = listOf(facts.tags);
  const [subtitle, ...answers] = rows.slice(3).join('\n').split('\n? ');
  return {
    id: place + 1,
    urlSlug: slugOf(title),
    title,
    subtitle,
    metaDatePublished: new Date(FIRST_DAY + place * 7 * DAY_MS).toISOString(),
    food: facts.food,
    tags,
    cover: listOf(facts.cover),
    recipes: { ...filtersOfTags(tags, subject), ...SEARCHES[subject](facts[subject]) },
    answers: answers.map(entry => {
      const [question, ...answer] = entry.trim().split('\n');
      return { question, answer: answer.join(' ') };
    }),
  };
}

const file = readFileSync(new URL('./articles.txt', import.meta.url), 'utf8');
export const articles = file.split(/^# /m).slice(1).map(articleOf);

const THEMES: Record<string, string> = {
  QUALIFIER: 'Best, Easy',
  DIET: 'Vegetarian, Vegan, High Protein',
  CUISINE: 'American, French, Greek, Indian, Italian, Mediterranean, Mexican, Thai',
  COURSE: 'Breakfast, Dinner, Salads, Soups, Snacks, Desserts',
  DISH: 'Dishes',
  EQUIPMENT: 'Skillet, Oven, Blender',
};

export type Attribute = { id: number; name: string; theme: string };

export const attributes: Attribute[] = Object.entries(THEMES)
  .flatMap(([theme, names]) => listOf(names).map(name => ({ theme, name })))
  .map((attribute, place) => ({ id: place + 1, ...attribute }));

export const articlesWith = (name?: string | null) =>
  articles.filter(({ tags }) => name != null && tags.includes(name));

/**
 * For each attribute, the article whose cover it shows. No two show the same if it can be helped.
 */
export const coverArticles: Record<string, Article> = {};
for (const { name } of attributes) {
  const shown = Object.values(coverArticles);
  const candidates = articlesWith(name);
  coverArticles[name] = candidates.find(article => !shown.includes(article)) ?? candidates[0];
}

const wordsIn = (text: string) => text.toLowerCase().match(/\p{L}{2,}/gu) ?? [];

/** The texts in which an article is looked for. Those that are found in the first come first. */
const SEARCHED: ((article: Article) => string[])[] = [
  ({ title }) => [title],
  ({ title, food = '', tags, subtitle }) => [title, food, ...tags, subtitle],
  ({ title, answers }) => [title, ...answers.map(({ question }) => question)],
];
const searched = articles.map(article => ({
  article,
  texts: SEARCHED.map(textsOf => wordsIn(textsOf(article).join(' '))),
}));

const contains = (text: string[], beginning: string) =>
  text.some(word => word.startsWith(beginning));

const singular = (word: string) => word.replace(/(?<=\p{L}{3})s$/u, '');

const isInArticles = (word: string) =>
  searched.some(({ texts }) => texts.some(text => contains(text, singular(word))));

/** Finds articles in which each word of the search begins a word. Misspelt foods are corrected. */
export function articlesAbout(search?: string | null) {
  const beginnings = wordsIn(search ?? '')
    .flatMap(word => (isInArticles(word) ? word : wordsMeantBy(word)))
    .map(singular);
  const found = searched.flatMap(({ article, texts }) => {
    const rank = texts.findIndex(text => beginnings.every(word => contains(text, word)));
    return rank < 0 ? [] : [{ article, rank }];
  });
  return found.toSorted((one, other) => one.rank - other.rank).map(({ article }) => article);
}

const MOST_RELATED = 4;

/** Returns how much two articles have in common. A tag that most articles have tells little. */
const closeness = (article: Article, other: Article) =>
  article.tags
    .filter(tag => other.tags.includes(tag))
    .reduce((sum, tag) => sum + 1 / articlesWith(tag).length, 0);

/** For each article, those to read next. What many others lead to already comes later. */
const related = new Map<Article, Article[]>();
const timesOffered = new Map<Article, number>();
for (const article of articles) {
  const rank = (other: Article) => closeness(article, other) / (1 + (timesOffered.get(other) ?? 0));
  const next = articles
    .filter(other => other !== article)
    .filter(({ tags }) => dietsAmong(article.tags).every(diet => tags.includes(diet)))
    .toSorted((one, other) => rank(other) - rank(one))
    .slice(0, MOST_RELATED);
  related.set(article, next);
  for (const other of next) timesOffered.set(other, (timesOffered.get(other) ?? 0) + 1);
}

export const relatedTo = (article: Article) => related.get(article) ?? [];
