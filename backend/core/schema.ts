import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { makeExecutableSchema } from '@graphql-tools/schema';
import type { IResolvers } from '@graphql-tools/utils';
import type { Context } from './context.ts';

export type Resolvers = IResolvers<unknown, Context>;

const backend = new URL('../', import.meta.url);

/** The contract is every file of `schema/`; its answers are the `resolvers` of every feature that has some. */
export async function assembleSchema() {
  const contract = new URL('schema/', backend);
  const typeDefs = readdirSync(contract)
    .filter(name => name.endsWith('.graphql'))
    .map(name => readFileSync(new URL(name, contract), 'utf8'));

  const features = readdirSync(backend)
    .map(name => new URL(`${name}/resolvers.ts`, backend))
    .filter(file => existsSync(file));
  const modules: { resolvers: Resolvers | Resolvers[] }[] = await Promise.all(
    features.map(file => import(file.href)),
  );
  return makeExecutableSchema({ typeDefs, resolvers: modules.flatMap(module => module.resolvers) });
}
