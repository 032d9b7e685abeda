const NAMES = [
  'Easy Recipes',
  'Try Later',
  'My Favorites',
  'Looks Tasty',
  'Recipe Inspo',
  'Healthy Recipes',
  'Delicious',
  'Nom Nom Nom',
  'Classic Recipes',
  'Dinner Recipes',
  'Things to Make',
  'Entertaining + Fun',
];
const MOST_SUGGESTIONS = 3;

const shuffle = <Item>(items: readonly Item[]) =>
  items
    .map(item => ({ item, place: Math.random() }))
    .sort((one, other) => one.place - other.place)
    .map(({ item }) => item);

/** Returns random names for a new collection that the household doesn't use yet. */
export function suggestCollectionNames(usedNames: readonly string[], courseName?: string | null) {
  const names = new Set(courseName ? [...NAMES, `${courseName} Recipes`] : NAMES);
  const unused = [...names].filter(name => !usedNames.includes(name));
  return shuffle(unused).slice(0, MOST_SUGGESTIONS);
}
