import { FOODS, foodWithName, withBroader } from './catalog.ts';

const sortsByName = new Map<string, string[]>();
for (const food of FOODS) {
  const general = withBroader(food).filter(
    ({ section }) => section.category === food.section.category,
  );
  for (const { name } of new Set(general)) {
    sortsByName.set(name, [...(sortsByName.get(name) ?? []), food.name]);
  }
}

/**
 * Returns the names of a food and of all others that people mean by it, when they look for something
 * to cook: chicken breast and ground chicken, but not chicken broth, which is on another shelf.
 */
export const withAllSorts = (name: string) =>
  sortsByName.get(foodWithName(name)?.name ?? '') ?? [name];
