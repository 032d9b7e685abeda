import { openPicker, openTimePicker } from '../components/pickers/openPickers';
import { readOnce } from '../core/data/read';
import { pluralize } from '../core/utils/units';
import { COURSES_QUERY, CUISINES_QUERY } from '../recipes/catalog/classificationsCatalog';
import type { Recipe } from '../recipes/catalog/recipesCatalog';
import { changeRecipeFields } from './changeRecipeFields';

const MOST_SERVINGS = 20;

const SERVINGS = Array.from({ length: MOST_SERVINGS }, (_, index) => {
  const label = pluralize(index + 1, 'serving');
  return { key: label, label, value: index + 1 };
});

const optionsOf = <Kind extends { id: string; name: string }>(kinds: readonly Kind[] = []) =>
  [...kinds]
    .sort((one, other) => Number(one.id) - Number(other.id))
    .map(kind => ({ key: kind.name, label: kind.name, value: kind }));

const readCourses = async () => optionsOf((await readOnce(COURSES_QUERY)).courses);
const readCuisines = async () => optionsOf((await readOnce(CUISINES_QUERY)).cuisines);

/**
 * Returns the functions that open the pickers for servings, times, course and cuisine. Each choice
 * is shown and saved at once.
 */
export function recipeMetaPickers(
  recipe: Pick<Recipe, 'id' | 'prepTimeSeconds' | 'cookTimeSeconds'>,
) {
  const pickTime = (field: 'prepTimeSeconds' | 'cookTimeSeconds') => () =>
    openTimePicker({
      initialSeconds: recipe[field] ?? undefined,
      onSelect: seconds => {
        const edit = { [field]: seconds };
        const { prepTimeSeconds, cookTimeSeconds } = { ...recipe, ...edit };
        const timeSeconds = (prepTimeSeconds ?? 0) + (cookTimeSeconds ?? 0);
        changeRecipeFields(recipe.id, edit, { ...edit, timeSeconds });
      },
    });

  return {
    pickServings: () =>
      openPicker({
        title: 'SERVINGS',
        options: SERVINGS,
        onValueChange: servings => changeRecipeFields(recipe.id, { servings }),
      }),
    pickPreparationTime: pickTime('prepTimeSeconds'),
    pickCookTime: pickTime('cookTimeSeconds'),
    pickCourse: () =>
      openPicker({
        title: 'COURSE',
        resolveOptions: readCourses,
        onValueChange: course =>
          changeRecipeFields(
            recipe.id,
            { classifiedCourseId: course.id },
            { classifiedCourse: course },
          ),
      }),
    pickCuisine: () =>
      openPicker({
        title: 'CUISINE',
        resolveOptions: readCuisines,
        onValueChange: cuisine =>
          changeRecipeFields(
            recipe.id,
            { classifiedCuisineId: cuisine.id },
            { classifiedCuisine: cuisine },
          ),
      }),
  };
}
