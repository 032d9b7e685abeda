import { openPicker, openTimePicker } from '../components/pickers/openPickers';
import { client } from '../core/graphql/client';
import type { VariablesOf } from '../core/graphql/graphql';
import { sendAtOnce } from '../core/graphql/sendAtOnce';
import { changeOfRecords } from '../core/graphql/showUnsaved';
import { pluralize } from '../core/utils/units';
import { COURSES_QUERY, CUISINES_QUERY } from '../recipes/catalog/classificationsCatalog';
import { EDIT_RECIPE_MUTATION } from '../recipes/catalog/recipeAuthoringCatalog';
import type { Recipe } from '../recipes/catalog/recipesCatalog';

const MOST_SERVINGS = 20;

const SERVINGS = Array.from({ length: MOST_SERVINGS }, (_, index) => {
  const label = pluralize(index + 1, 'serving');
  return { key: label, label, value: index + 1 };
});

const optionsOf = <Kind extends { id: string; name: string }>(kinds: readonly Kind[] = []) =>
  [...kinds]
    .sort((one, other) => Number(one.id) - Number(other.id))
    .map(kind => ({ key: kind.name, label: kind.name, value: kind }));

const readCourses = async () =>
  optionsOf((await client.query({ query: COURSES_QUERY })).data?.courses);
const readCuisines = async () =>
  optionsOf((await client.query({ query: CUISINES_QUERY })).data?.cuisines);

/**
 * Returns the functions that open the pickers for servings, times, course and cuisine. Each choice
 * is shown and saved at once.
 */
export function recipeMetaPickers(
  recipe: Pick<Recipe, 'id' | 'prepTimeSeconds' | 'cookTimeSeconds'>,
) {
  const save = (
    change: Omit<VariablesOf<typeof EDIT_RECIPE_MUTATION>, 'recipeId'>,
    shown: object = change,
  ) =>
    sendAtOnce(
      EDIT_RECIPE_MUTATION,
      { recipeId: recipe.id, ...change },
      changeOfRecords([`RecipeNode:${recipe.id}`], shown),
    );

  const pickTime = (field: 'prepTimeSeconds' | 'cookTimeSeconds') => () =>
    openTimePicker({
      initialSeconds: recipe[field] ?? undefined,
      onSelect: seconds => save({ [field]: seconds }),
    });

  return {
    pickServings: () =>
      openPicker({
        title: 'SERVINGS',
        options: SERVINGS,
        onValueChange: servings => save({ servings }),
      }),
    pickPreparationTime: pickTime('prepTimeSeconds'),
    pickCookTime: pickTime('cookTimeSeconds'),
    pickCourse: () =>
      openPicker({
        title: 'COURSE',
        resolveOptions: readCourses,
        onValueChange: course =>
          save({ classifiedCourseId: course.id }, { classifiedCourse: course }),
      }),
    pickCuisine: () =>
      openPicker({
        title: 'CUISINE',
        resolveOptions: readCuisines,
        onValueChange: cuisine =>
          save({ classifiedCuisineId: cuisine.id }, { classifiedCuisine: cuisine }),
      }),
  };
}
