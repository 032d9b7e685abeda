// What does in the place of a food, for somebody who wants it?

// Another food: margarine for butter.

export { HARDLY_NOTICED, SAME_KIND, SUBSTITUTES } from './inside/substitutes.ts';

// Another sort: chicken breast for "chicken", but not any milk for "skim milk".

export { isSameThing, mayBeSameThing } from './inside/otherThings.ts';
export { isPlainSort } from './inside/plainSorts.ts';
export { withAllSorts } from './inside/sorts.ts';
export {
  isFoodItself,
  isFoodTurnedAround,
  isWantedSort,
  wantsAnySort,
} from './inside/wantedSort.ts';

// Only a product that claims the same: "decaf", "lactose-free".

export { besidesClaims, keepsClaims } from './inside/claims.ts';
export { isFreeAsWanted } from './inside/freeOf.ts';
