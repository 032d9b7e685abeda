import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { buildSchema } from 'graphql';
import { createSchema } from 'graphql-yoga';
import { wrapMutations } from '../changes/mutations.ts';
import { limitGrowth } from '../limits/storage.ts';
import { changeInTurns, limitAnswers } from './answerLimit.ts';
import { limitValues } from './argumentLimits.ts';
import type { Resolvers } from './resolvers.ts';

const backend = new URL('../../', import.meta.url);

const ofEveryFeature = (name: string) =>
  readdirSync(backend)
    .filter(feature => feature !== 'core')
    .map(feature => new URL(`${feature}/${name}`, backend))
    .filter(file => existsSync(file));

export async function readResolvers() {
  const modules: { resolvers: Resolvers | Resolvers[] }[] = await Promise.all(
    ofEveryFeature('resolvers.ts').map(file => import(file.href)),
  );
  return modules.flatMap(module => module.resolvers);
}

/** Combines all files in `schema/` with the `resolvers` of every feature. */
export async function assembleSchema(adapt = (resolvers: Resolvers[]) => resolvers) {
  const contract = new URL('schema/', backend);
  const definitions = readdirSync(contract)
    .filter(name => name.endsWith('.graphql'))
    .map(name => readFileSync(new URL(name, contract), 'utf8'));

  // Creates all tables first, because they refer to those of other features.
  for (const file of ofEveryFeature('tables.ts')) await import(file.href);
  const resolvers = adapt(await readResolvers());
  const typeDefs = buildSchema(definitions.join('\n'));
  const schema = createSchema({ typeDefs, resolvers });
  return changeInTurns(limitGrowth(limitValues(wrapMutations(limitAnswers(schema)))));
}
