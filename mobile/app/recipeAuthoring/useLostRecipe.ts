import { useState } from 'react';
import { useOneAtATime } from '../components/hooks/useOneAtATime';
import { client } from '../core/data/client';
import { request, send } from '../core/data/send';
import type { HeldRecipe } from '../core/navigation/routeParams';
import { appStore } from '../core/store/appStore';
import { expectSuccess, showFailure } from '../core/toast/failures';
import { shortenTitle } from '../core/utils/text';
import {
  CREATE_RECIPE_MUTATION,
  EDIT_RECIPE_MUTATION,
} from '../recipes/catalog/recipeAuthoringCatalog';
import { leaveRecipe } from '../recipes/leaveRecipe';
import { openAboveMyRecipes } from '../recipes/openMyRecipes';
import { RECIPE_LISTS, RECIPE_TEXTS, writeList } from './recipeLists';
import { keepUnsentText, useUnsentTexts } from './unsentTexts';

/** Imported recipes may have longer titles, but the back end refuses those of new ones. */
const LONGEST_TITLE = 100;

type New = { id: string; title: string };

// The back end expects the recipe's title before a list.
const list = ({ title }: New, text: string) => `${title}\n\n${text}`;

/** Saves each part of a new recipe. */
const SAVE = {
  ingredients: (recipe: New, text: string) =>
    RECIPE_LISTS.ingredients.send(recipe.id, list(recipe, text), []),
  directions: (recipe: New, text: string) =>
    RECIPE_LISTS.directions.send(recipe.id, list(recipe, text), []),
  description: async ({ id: recipeId }: New, description: string) =>
    expectSuccess(await request(EDIT_RECIPE_MUTATION, { recipeId, description })),
};

type Part = keyof typeof SAVE;
const PARTS = Object.keys(SAVE) as Part[];

/** Returns the texts that were saved, as this device has seen them last. */
function lastSavedTexts(id: string) {
  const recipe = client.cache.readFragment({ id: `RecipeNode:${id}`, fragment: RECIPE_TEXTS });
  const { ingredients, directions } = RECIPE_LISTS;
  return {
    title: recipe?.title,
    ingredients: recipe ? writeList(ingredients.entriesOf(recipe)) : '',
    directions: recipe ? writeList(directions.entriesOf(recipe)) : '',
    description: recipe?.description ?? '',
  };
}

/** Until a text is saved, it stands in the new recipe's form. */
async function saveTexts(recipe: New, texts: Record<Part, string>) {
  const written = PARTS.filter(part => texts[part]);
  for (const part of written) {
    appStore.dispatch(keepUnsentText(`${part} ${recipe.id}`, { text: texts[part], before: '' }));
  }
  for (const part of written) {
    await SAVE[part](recipe, texts[part]);
    appStore.dispatch(keepUnsentText(`${part} ${recipe.id}`));
  }
}

/**
 * Returns what the user has written for a recipe that somebody has deleted, and the functions that
 * save it as a new recipe or discard it.
 */
export function useLostRecipe({ id, title: titleBefore }: HeldRecipe) {
  const unsent = useUnsentTexts();
  const [saved] = useState(() => lastSavedTexts(id));
  const [isSaving, setSaving] = useState(false);

  const newStep = unsent[`new step of ${id}`]?.text ?? '';
  const textOf = (part: Part) => (unsent[`${part} ${id}`]?.text ?? saved[part]).trim();
  const titleOfLost = unsent[`title ${id}`]?.text || saved.title || titleBefore || 'My recipe';
  const title = shortenTitle(titleOfLost, LONGEST_TITLE);
  const texts = {
    ingredients: textOf('ingredients'),
    directions: `${textOf('directions')}\n\n${newStep}`.trim(),
    description: textOf('description'),
  };

  const forget = () => {
    for (const key of [...PARTS.map(part => `${part} ${id}`), `title ${id}`, `new step of ${id}`]) {
      appStore.dispatch(keepUnsentText(key));
    }
  };

  const saveAsNew = useOneAtATime(async () => {
    setSaving(true);
    const created = (await send(CREATE_RECIPE_MUTATION, { title }))?.recipe;
    if (created) {
      const recipe = { id: created.id, title };
      await saveTexts(recipe, texts).catch(showFailure);
      forget();
      leaveRecipe(id);
      openAboveMyRecipes(['EditRecipeContainer', { recipe }]);
    }
    setSaving(false);
  });

  return { title, texts: Object.values(texts).filter(Boolean), isSaving, saveAsNew, forget };
}
