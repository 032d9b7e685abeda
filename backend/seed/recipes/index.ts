import { breakfast } from './breakfast.ts';
import { desserts } from './desserts.ts';
import { drinks } from './drinks.ts';
import { everydayBreakfasts } from './everydayBreakfasts.ts';
import { fewCarbs } from './fewCarbs.ts';
import { fish } from './fish.ts';
import { lunches } from './lunches.ts';
import { meat } from './meat.ts';
import { pastaAndRice } from './pastaAndRice.ts';
import { plainCooking } from './plainCooking.ts';
import { salads } from './salads.ts';
import { sidesAndSnacks } from './sidesAndSnacks.ts';
import { snacks } from './snacks.ts';
import { soups } from './soups.ts';
import type { SeedRecipe } from './types.ts';
import { vegetables } from './vegetables.ts';
import { weeknightDinners } from './weeknightDinners.ts';
import { withoutNuts } from './withoutNuts.ts';

export const RECIPES: SeedRecipe[] = [
  ...breakfast,
  ...pastaAndRice,
  ...soups,
  ...vegetables,
  ...meat,
  ...salads,
  ...fish,
  ...sidesAndSnacks,
  ...desserts,
  ...drinks,
  ...everydayBreakfasts,
  ...lunches,
  ...weeknightDinners,
  ...snacks,
  ...plainCooking,
  ...withoutNuts,
  ...fewCarbs,
];
