import { observableChange } from '../core/changes/observableChange.ts';
import type { User } from '../core/graphql/context.ts';
import type { RecipeIngredient } from './tables.ts';

type Edit = { user: User; recipeId: number; isDeletion?: boolean };

/** A member of a household edits or deletes one of its recipes. */
export const recipeEdit = observableChange<Edit>();

/** A line of a recipe that is about several foods becomes one line for each. */
export const lineSeparation = observableChange<RecipeIngredient>();

type Cooking = {
  user: User;
  recipeId: number;
  /** Given if the user has cooked what was planned. */
  planItemId?: string | null;
  cookedAt: string;
};

/** A user has cooked a recipe. */
export const cooking = observableChange<Cooking>();
