import assert from 'node:assert/strict';
import { ask, change as send, signIn } from '../core/testing/testing.ts';

export const [nora, sam, grace] = await Promise.all([
  signIn('Nora'),
  signIn('Sam'),
  signIn('Grace'),
]);

export type Connection<Node> = { edges: { node: Node }[] };
export const nodes = <Node>(list: Connection<Node>) => list.edges.map(({ node }) => node);

export type Outcome = { success: boolean; message: string | null; recipe?: { id: string } };

/** Sends one mutation, which may return a recipe. */
export const change = (token: string, mutation: string) => send<Outcome>(token, mutation);

type Found = Connection<{ id: string; title: string }> & {
  totalCount: number;
  pageInfo: { endCursor: string; hasNextPage: boolean };
};

export async function search(filters: string, token = nora) {
  const { data } = await ask<{ userRecipes: Found }>(
    token,
    `{ userRecipes(${filters}) {
      totalCount edges { node { id title } } pageInfo { endCursor hasNextPage }
    } }`,
  );
  return data.userRecipes;
}

export const titles = async (filters: string, token = nora) =>
  nodes(await search(filters, token)).map(({ title }) => title);

export const recipeTitled = async (title: string, token = nora) => {
  const found = nodes(await search(`searchTerm: "${title}"`, token))[0];
  assert.equal(found.title, title);
  return found.id;
};
