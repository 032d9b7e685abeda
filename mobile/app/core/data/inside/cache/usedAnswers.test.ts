import { gql, type NormalizedCacheObject } from '@apollo/client';
import { createCache } from './cache';
import { forgetUnusedAnswers, inOrderOfUse } from './usedAnswers';

const RECIPE = gql`query recipe($id: ID) { recipe(id: $id) { id title } }`;

/** The copy of a device on which these recipes were opened, one after the other. */
function copyWith(recipes: number): NormalizedCacheObject {
  const ids = Array.from({ length: recipes }, (_, id) => String(id));
  const answers = ids.map(id => [`recipe({"id":"${id}"})`, { __ref: `RecipeNode:${id}` }]);
  return {
    ...Object.fromEntries(
      ids.map(id => [`RecipeNode:${id}`, { __typename: 'RecipeNode', id, title: `Soup ${id}` }]),
    ),
    ROOT_QUERY: { __typename: 'Query', me: null, ...Object.fromEntries(answers) },
  };
}

test('after years, a device keeps what was used last, and whatever is open', () => {
  const cache = createCache();
  cache.restore(copyWith(800));
  const read = (id: string) => cache.readQuery({ query: RECIPE, variables: { id } });
  expect(read('3')).not.toBeNull();

  forgetUnusedAnswers(cache);
  cache.gc();
  const records = inOrderOfUse(cache.extract());
  const latest = Array.from({ length: 100 }, (_, place) => `RecipeNode:${700 + place}`);
  const kept = Object.keys(records).filter(id => id.startsWith('RecipeNode'));
  expect(new Set(kept)).toEqual(new Set([...latest, 'RecipeNode:3']));
  expect(Object.keys(records.ROOT_QUERY ?? {}).slice(0, 2)).toEqual(['__typename', 'me']);
  // The next start forgets it last.
  expect(Object.keys(records.ROOT_QUERY ?? {}).at(-1)).toBe('recipe({"id":"3"})');
});
