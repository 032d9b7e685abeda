import assert from 'node:assert/strict';
import { test } from 'node:test';
import { all, one } from '../core/database/database.ts';
import type { Area } from '../core/graphql/contract.d.ts';
import { ask, signIn } from '../core/testing/testing.ts';

const [nora, sam, grace] = await Promise.all([signIn('Nora'), signIn('Sam'), signIn('Grace')]);

type Outcome = { success: boolean };
const rate = async (token: string, values: string) => {
  const { data } = await ask<{ ratingMutation: Outcome } | null>(
    token,
    `mutation { ratingMutation(${values}) { success } }`,
  );
  return data?.ratingMutation.success ?? false;
};

test('reviews with a text come first, and ratings without one count, too', async () => {
  const { id } = one<{ id: number }>(
    'SELECT id FROM recipes WHERE published AND id NOT IN (SELECT subjectId FROM ratings)',
  ) as { id: number };
  assert(await rate(sam, `recipeId: ${id}, ratingScore: 5, review: "Lovely"`));
  assert(await rate(grace, `recipeId: ${id}, ratingScore: 2, review: ""`));
  assert(await rate(nora, `recipeId: ${id}, ratingScore: 4`));
  assert(await rate(nora, `recipeId: ${id}, ratingScore: 5`));

  const { data } = await ask<{
    recipe: object;
    userReview: object;
    userReviews: { edges: { node: { user: { firstName: string } } }[] };
  }>(
    nora,
    `{
      recipe(id: ${id}) { numberOfUserReviews averageRating }
      userReview(recipeId: ${id}) { ratingScore }
      userReviews(recipeId: ${id}) { edges { node { user { firstName } } } }
    }`,
  );
  assert.deepEqual(data.recipe, { numberOfUserReviews: 3, averageRating: 4 });
  assert.deepEqual(data.userReview, { ratingScore: 5 });
  assert.deepEqual(
    data.userReviews.edges.map(({ node }) => node.user.firstName),
    ['Sam', 'Grace'],
  );
});

test('users can’t rate what they may not read', async () => {
  const { data } = await ask<{ createRecipe: { recipe: { id: string } } }>(
    nora,
    'mutation { createRecipe(title: "Secret sauce") { recipe { id } } }',
  );
  const { id } = data.createRecipe.recipe;
  assert.equal(await rate(grace, `recipeId: ${id}, ratingScore: 1`), false);
  assert.equal(await rate(sam, `recipeId: ${id}, ratingScore: 5`), true);
});

test('only a reported review hides its author’s reviews, and only from whoever has reported it', async () => {
  const [one, other] = all<{ id: number }>('SELECT id FROM recipes WHERE published LIMIT 2');
  for (const { id } of [one, other]) {
    assert(await rate(grace, `recipeId: ${id}, ratingScore: 1, review: "This cook is an idiot"`));
  }
  const reviewsFor = async (token: string) => {
    const { data } = await ask<{
      userReviews: { edges: { node: { id: string; review: string | null } }[] };
    }>(token, `{ userReviews(recipeId: ${other.id}) { edges { node { id review } } } }`);
    return data.userReviews.edges.filter(({ node }) => node.review?.includes('idiot'));
  };
  const report = async (type: string, id: unknown) => {
    const { data } = await ask<{ createReportMutation: { message: string } }>(
      nora,
      `mutation { createReportMutation(id: ${id}, reportType: "${type}", problem: "Other") { message } }`,
    );
    return data.createReportMutation.message;
  };
  const [{ node }] = await reviewsFor(nora);
  assert.doesNotMatch(await report('RECIPE', node.id), /any more/);
  assert.equal((await reviewsFor(nora)).length, 1);
  assert.match(await report('USER_RATING', node.id), /won’t see this person’s reviews any more/);
  assert.equal((await reviewsFor(nora)).length, 0);
  assert.equal((await reviewsFor(sam)).length, 1);
});

test('housemates see a new like and, in carts, a product’s new rating', async () => {
  const areasChangedBy = async (mutation: string) => {
    const { age } = (await ask(sam, '{ shoppingList { id } }')).extensions;
    const { errors, extensions } = await ask(sam, `mutation { ${mutation} { success } }`);
    assert.equal(errors, undefined);
    const { changes } = extensions.age.news;
    return Object.keys(changes).filter(area => changes[area as Area] > age.number);
  };
  const { id } = one<{ id: number }>('SELECT id FROM products WHERE price') as { id: number };
  const rated = await areasChangedBy(`ratingMutation(productId: ${id}, ratingScore: 4)`);
  assert.deepEqual(rated.toSorted(), ['carts', 'recipes', 'reviews']);
  const review = one<{ id: number }>(
    `SELECT ratings.id FROM ratings JOIN users ON users.id = userId
     WHERE firstName = 'Grace' AND subjectType = 'RECIPE'`,
  );
  const like = `likeUnlikeRatingMutation(ratingId: ${review?.id}, liked: true)`;
  assert.deepEqual(await areasChangedBy(like), ['reviews']);
});
