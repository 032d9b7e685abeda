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
  // Some makers have nothing else.
  {
    written: /\b(vegan|plant based|daiya|violife|miyoko|vegenaise|earth balance|gardein|tofurky)\b/,
    name: 'vegan',
    absent: FROM_ANIMALS,
  },
  {
    written:
      /\b(vegetarian|veggy|meat ?(less|free)|quorn|linda mccartney|morningstar farm|cauldron|lightlife|field roast)\b/,
    name: 'vegetarian',
    absent: FLESH,
  },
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

/** A food, then those that it counts as or is made of. */
const withBroader = (food: Food): Food[] => [
  food,
  ...[...food.countsAs, ...food.madeOf].flatMap(name => {
    const broader = foodWithName(name);
    return broader ? withBroader(broader) : [];
  }),
];

/**
 * Vegan butter is no butter: it is the food with that name, if there is one. Dairy-free cheddar is found as vegan
 * cheese, and vegetarian sausage meat among the substitutes for meat.
 */
export function asClaimed(food: Food | undefined, words: readonly string[]) {
  if (!food) return undefined;
  const denied = claimsIn(words)
    .flatMap(({ absent }) => absent)
    .filter(content => food.contains.includes(content));
  if (denied.length === 0) return food;
  const claims = CLAIMS.filter(({ absent }) => denied.every(content => absent.includes(content)));
  for (const { name } of withBroader(food)) {
    for (const claim of claims) {
      const other = foodWithName(`${claim.name} ${name}`);
      if (other) return other;
    }
  }
  return denied.some(content => FLESH.includes(content))
    ? foodWithName('meat substitutes')
    : undefined;
}
