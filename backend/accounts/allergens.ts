import { allergensOf } from '../foods/aboutFood.ts';
import { membersOf } from './households.ts';

/** Returns what the members of a household are allergic to, because they eat the same food. */
export const allergensOfMembers = (householdId: number) => [
  ...new Set(membersOf(householdId).flatMap(allergensOf)),
];
