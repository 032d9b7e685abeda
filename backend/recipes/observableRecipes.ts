import { observableChange } from '../core/changes/observableChange.ts';
import type { User } from '../core/graphql/context.ts';

type Edit = { user: User; recipeId: number; isDeletion?: boolean };

/** A member of a household edits or deletes one of its recipes. */
export const recipeEdit = observableChange<Edit>();

type Cooking = {
  user: User;
  recipeId: number;
  /** Given if the user has cooked what was planned. */
  planItemId?: string | null;
  cookedAt: string;
};

/** A user has cooked a recipe. */
export const cooking = observableChange<Cooking>();
