import { FOODS, foodWithName, withBroader } from './catalog.ts';
import { HARDLY_NOTICED, SUBSTITUTES } from './substitutes.ts';

const sortsByName = new Map<string, Set<string>>();
const addSort = (name: string, sort: string) =>
  sortsByName.set(name, (sortsByName.get(name) ?? new Set()).add(sort));

const isMadeOf = (name: string, part: string) => {
  const food = foodWithName(name);
  return food && withBroader(food).some(broader => broader.name === part);
};

for (const food of FOODS) {
  for (const { name, section } of withBroader(food)) {
    if (section.category === food.section.category) addSort(name, food.name);
  }
}
for (const { wanted, atHand, level } of SUBSTITUTES) {
  if (level <= HARDLY_NOTICED && isMadeOf(wanted, atHand)) addSort(atHand, wanted);
}

/**
 * Returns the names of a food and of all others that people mean by it, when they look for
 * something to cook: chicken breast and ground chicken, but not chicken broth, which is on another
 * shelf. Canned tomatoes are, too, but fresh ones do in their place.
 */
export const withAllSorts = (name: string) => [
  ...(sortsByName.get(foodWithName(name)?.name ?? '') ?? [name]),
];
