import assert from 'node:assert/strict';
import { existsSync } from 'node:fs';
import { test } from 'node:test';
import { all, scalar } from '../core/database/database.ts';
import { ask, signIn } from '../core/testing/testing.ts';
import {
  articles,
  articlesAbout,
  articlesWith,
  attributes,
  coverArticles,
  relatedTo,
} from './articles.ts';

const nora = await signIn('Nora');

test('every article has its cover, knows its tags, and leads to recipes', async () => {
  const known = attributes.map(({ name }) => name);
  for (const { urlSlug, title, tags, answers } of articles) {
    assert(existsSync(new URL(`../static/articles/${urlSlug}.webp`, import.meta.url)), title);
    assert.deepEqual(
      tags.filter(tag => !known.includes(tag)),
      [],
      title,
    );
    assert(answers.length > 2 && answers.every(({ answer }) => answer), title);
    const { data } = await ask<{ article: { articleitemSet: { edges: object[] } } }>(
      nora,
      'query ($urlSlug: String) { article(urlSlug: $urlSlug) { articleitemSet { edges { node { recipe { id } } } } } }',
      { urlSlug },
    );
    assert(data.article.articleitemSet.edges.length > 1, `${title} leads to no recipes`);
  }
});

type Read = {
  featuredRecipe: { id: string } | null;
  articleitemSet: { edges: { node: { recipe: { id: string } } }[] };
  relatedArticles: { edges: { node: { id: string } }[] };
};

async function read(urlSlug: string) {
  const { data } = await ask<{ article: Read }>(
    nora,
    `query ($urlSlug: String) { article(urlSlug: $urlSlug) {
      featuredRecipe { id }
      articleitemSet { edges { node { recipe { id } } } }
      relatedArticles { edges { node { id } } } } }`,
    { urlSlug },
  );
  return {
    featured: data.article.featuredRecipe?.id,
    recipes: data.article.articleitemSet.edges.map(({ node }) => node.recipe.id),
    related: data.article.relatedArticles.edges.map(({ node }) => Number(node.id)),
  };
}

test('what an article leads to keeps its diet', async () => {
  for (const diet of ['Vegetarian', 'Vegan']) {
    for (const { urlSlug, title } of articlesWith(diet)) {
      const { featured, recipes, related } = await read(urlSlug);
      const unfit = all`
        SELECT title FROM recipes WHERE id IN ${[featured, ...recipes].map(Number)}
        AND id NOT IN (SELECT recipeId FROM recipeTags WHERE kind = 'DIET' AND name = ${diet})`;
      assert.deepEqual(unfit, [], title);
      const others = articles.filter(({ id }) => related.includes(id));
      assert(
        others.every(({ tags }) => tags.includes(diet)),
        title,
      );
    }
  }
});

test('an article features its best recipe as soon as the page shows one', async () => {
  const { featured, recipes } = await read('eggs-timed');
  const title = scalar<string>('SELECT title FROM recipes WHERE id = ?', Number(featured));
  assert.match(title ?? '', /\begg/i);
  assert(!recipes.includes(featured ?? ''));
  for (const { urlSlug } of articles) {
    const article = await read(urlSlug);
    assert(article.recipes.length < 6 || article.featured, urlSlug);
  }
});

test('“Explore” offers different articles', () => {
  const offered = articles.flatMap(article => relatedTo(article));
  const times = Map.groupBy(offered, ({ title }) => title);
  for (const [title, { length }] of times) assert(length < 10, `${title}: ${length} times`);
  assert(times.size > 0.9 * articles.length);
});

test('no two attributes show the same picture', () => {
  assert.equal(new Set(Object.values(coverArticles)).size, attributes.length);
});

type Page = {
  edges: { node: { id: string } }[];
  pageInfo: { endCursor: string; hasNextPage: boolean };
};

async function readPage(after: string | null) {
  const { data } = await ask<{ articlesByAttribute: Page }>(
    nora,
    `query ($after: String) { articlesByAttribute(name: "Easy", first: 15, after: $after) {
      edges { node { id } } pageInfo { endCursor hasNextPage }
    } }`,
    { after },
  );
  return data.articlesByAttribute;
}

test('articles are found by their topics, in pages', async () => {
  for (const [search, first] of [
    ['chicken thighs', 'How to Cook Chicken Thighs'],
    ['chiken thighs', 'How to Cook Chicken Thighs'],
    ['scrambled eggs', 'Eggs, Timed'],
  ]) {
    assert.equal(articlesAbout(search)[0]?.title, first);
  }
  assert.deepEqual(articlesAbout('xylophone'), []);
  const seen = new Set<string>();
  let after: string | null = null;
  do {
    const page: Page = await readPage(after);
    for (const { node } of page.edges) seen.add(node.id);
    after = page.pageInfo.hasNextPage ? page.pageInfo.endCursor : null;
  } while (after);
  assert(seen.size > 30);
});
