import assert from 'node:assert/strict';
import { existsSync } from 'node:fs';
import { test } from 'node:test';
import { ask, signIn } from '../core/testing.ts';
import { articles, articlesAbout, attributes, coverArticles } from './articles.ts';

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
