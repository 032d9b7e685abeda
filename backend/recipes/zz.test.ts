// @ts-nocheck
import { ask, signIn } from '../core/testing.ts';

const nora = await signIn('Nora');
for (const q of [
  'minced beef',
  'chopped tomatoes',
  'grated cheese',
  'boiled eggs',
  'hard-boiled eggs',
  'beef mince',
  'shredded chicken',
  'diced chicken breast',
  'crushed tomatoes',
  'sliced bread',
  'melted chocolate',
  'roasted vegetables',
  'grilled chicken',
  'fried rice',
  'smoked salmon',
  'cooked rice',
  'minced',
  'chopped',
  'steamed broccoli',
  'poached eggs',
  'mashed potatoes',
  'whipped cream',
  'sliced',
  'evoo',
  'ground beef',
  'stuffed peppers',
  'peeled shrimp',
  'ripe bananas',
  'leftover chicken',
  'canned tuna',
  'dried apricots',
  'raw carrots',
  'chopped nuts',
  'minced garlic',
  'julienned carrots',
  'spiralized zucchini',
]) {
  const { data, errors } = await ask(
    nora,
    `query($s: String){ userRecipes(searchTerm: $s, first: 4) { totalCount edges { node { title } } } }`,
    { s: q },
  );
  console.log(
    q,
    '=>',
    data?.userRecipes.totalCount,
    data?.userRecipes.edges.map(e => e.node.title).join(' | '),
    errors ?? '',
  );
}
