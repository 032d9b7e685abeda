import { type Content, type Food, foodWithName } from './catalog.ts';

// "Dairy-free" and the like say what isn't in a food, and often that it is another one. They say it of their own
// phrase only: "milk, or dairy-free milk" is no promise.

export const FLESH: readonly Content[] = ['Meat', 'Fish', 'Crustacean Shellfish'];
export const FROM_ANIMALS: readonly Content[] = [...FLESH, 'Milk', 'Eggs', 'Animal'];

type Claim = { written: RegExp; name: string; absent: readonly Content[] };

const CLAIMS: Claim[] = [
  { written: /\b((dairy|milk) free|non ?dairy)\b/, name: 'dairy-free', absent: ['Milk'] },
  { written: /\b(gluten|wheat) free\b/, name: 'gluten-free', absent: ['Wheat'] },
  { written: /\begg ?(free|less)\b/, name: 'egg-free', absent: ['Eggs'] },
  { written: /\bnut free\b/, name: 'nut-free', absent: ['Tree Nuts', 'Peanuts'] },
  { written: /\bsoy free\b/, name: 'soy-free', absent: ['Soybeans'] },
  { written: /\b(vegan|plant based)\b/, name: 'vegan', absent: FROM_ANIMALS },
  { written: /\b(vegetarian|veggy|meat ?(less|free))\b/, name: 'vegetarian', absent: FLESH },
];

const claimsIn = (words: readonly string[]) => {
  const text = words.join(' ');
  return CLAIMS.filter(({ written }) => written.test(text));
};

/** What a phrase says that isn't in its food. */
export const absentIn = (words: readonly string[]) =>
  claimsIn(words).flatMap(({ absent }) => absent);

/** Without "nut free" there are no nuts left in a phrase. */
export const withoutClaims = (words: readonly string[]) =>
  claimsIn(words)
    .reduce((rest, { written }) => rest.replace(written, ''), words.join(' '))
    .split(' ');

/** Vegan butter is no butter: it is the food with that name, if there is one. */
export function asClaimed(food: Food | undefined, words: readonly string[]) {
  const claim =
    food && claimsIn(words).find(({ absent }) => absent.some(it => food.contains.includes(it)));
  return claim ? foodWithName(`${claim.name} ${food.name}`) : food;
}
