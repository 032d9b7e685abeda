/*
 * Writes one seed recipe to the database as a recipes row plus its extra pictures, tips, tags,
 * ingredient lines and steps. addSeedRecipe drives the work: the recipes row comes first because
 * every other row needs its id, and addSections then stores the lines before the steps, because a
 * step refers to lines by id. On the way, exactFood swaps the general food a recipe names for the
 * particular kind its words describe, where there is one. Names of foods, courses and cuisines
 * become ids through idOf. recipeChanged is called last, when the whole recipe is stored.
 */
import { addRow, scalar } from '../../core/database/database.ts';
import { named } from '../../core/database/sql.ts';
import { type Food, foodIn, foodWithName } from '../../foods/whichFood.ts';
import { formatLine } from '../../recipes/formatLine.ts';
import { addLine, addStep, matchedLine } from '../../recipes/recipeContents.ts';
import { recipeChanged, setTags } from '../../recipes/recipeFacts.ts';
import type { SeedRecipe } from './types.ts';

/**
 * The table name goes through named because it is an identifier in the statement, while the name
 * to look for is a value. A name may have no row, so callers that can't do without an id test the
 * result, as addSections does.
 */
const idOf = (table: 'coreIngredients' | 'courses' | 'cuisines', name: string) =>
  scalar<number>`SELECT id FROM ${named(table)} WHERE name = ${name}`;

/**
 * Climbs the countsAs names recursively, so a kind of a kind also counts: if food A counts as B
 * and B counts as C, A is a kind of C. A food is not a kind of itself unless its own chain leads
 * back to its name, and an unknown food gives false. The climb ends only at a match or at a food
 * without further countsAs names, so those names must not form a circle.
 */
const isKindOf = (food: Food | undefined, general: string): boolean =>
  food?.countsAs.some(name => name === general || isKindOf(foodWithName(name), general)) ?? false;

/**
 * The recipes name general foods, whose weights are known. Their words can mean a kind of it, which
 * shops sell by its own name: cherry tomatoes, red onions.
 */
export function exactFood(words: string, general: string) {
  // The words win only when the food found in them is a kind of the general one. Words that point
  // to no food, or to an unrelated one, leave the general name in place, so a loose wording can't
  // move a line to a different food.
  const food = foodIn(words);
  return food && isKindOf(food, general) ? food.name : general;
}

const inSeconds = (minutes: number) => minutes * 60;

/**
 * Works in two passes over the sections: first all lines of all sections, then all steps. A step
 * can thus refer to a line of any section, even one that comes later in the recipe.
 */
function addSections(recipeId: number, sections: SeedRecipe['sections']) {
  // flatMap gives one flat list for the whole recipe, and each entry keeps its heading so that the
  // steps can still tell the sections apart. A section without a heading gets null, the same
  // default as in the loop over the steps, so that the two compare as equal.
  const lines = sections.flatMap(({ heading = null, lines }) =>
    lines.map(([quantity, unit, food, { words = food, notes = null, optional, grams } = {}]) => {
      // The general food must exist, since its id is both what matchedLine works with and the
      // fallback for the exact food. A misspelled food in a recipe therefore stops the seeding
      // with its name in the message, before the line is added.
      const coreIngredientId = idOf('coreIngredients', food);
      if (!coreIngredientId) throw new Error(`There is no food called "${food}"`);
      // The order of the spreads matters, because later properties replace earlier ones. The line
      // is matched as the general food, then grams from the recipe override the matched value if
      // given, and last the id becomes that of the exact food. An absent or zero grams spreads
      // nothing and keeps what matchedLine returned. If the exact food has no row of its own, the
      // line keeps the general id.
      const line = {
        ...matchedLine(
          { quantity, unit, words, notes, isOptional: Boolean(optional), gramsEach: null },
          formatLine({ quantity, unit, words, notes }),
          heading,
          { id: coreIngredientId, name: food },
        ),
        ...(grams && { grams }),
        coreIngredientId: idOf('coreIngredients', exactFood(words, food)) ?? coreIngredientId,
      };
      // Keeps the general food name, not the words or the exact kind, because the uses of a step
      // are compared with it below.
      return { id: addLine(recipeId, line), food, heading };
    }),
  );
  for (const { heading = null, steps } of sections) {
    for (const { text, uses = [] } of steps) {
      // A food can appear on several lines, so each use has to be narrowed to one. A use that
      // matches no line yields an empty array, which flatMap drops: the step is still added, only
      // without that link.
      const needed = uses.flatMap(food => {
        const named = lines.filter(line => line.food === food);
        // The line under the step's own heading comes first, otherwise the first line with that
        // food anywhere in the recipe. With butter listed under dough, filling and icing, a step
        // of the icing gets the icing's butter. If one section lists a food twice, its steps get
        // the earlier line.
        return (named.find(line => line.heading === heading) ?? named[0])?.id ?? [];
      });
      addStep(recipeId, { text, section: heading }, needed);
    }
  }
}

/**
 * Returns the id of the new recipe. Each call adds a new recipes row without looking for an
 * existing one, so adding the same recipe twice is for the caller to avoid. The recipe is stored
 * as published, with the date the caller passes in.
 */
export function addSeedRecipe(recipe: SeedRecipe, publishedAt: string) {
  const { title, description, publisher, servings, prepMinutes, cookMinutes } = recipe;
  // The first picture becomes the recipe's main image and the others go to recipeImages, so the
  // order of the names matters. The names carry neither folder nor extension: 'pancakes' turns
  // into recipes/pancakes.webp.
  const [imageFile, ...others] = recipe.pictures.map(name => `recipes/${name}.webp`);
  // Minutes become seconds here. The resting time has no column of its own in this row and shows
  // only in timeSeconds: 40 minutes of preparation, 25 of cooking and 120 of rest give 2400, 1500
  // and 11100 seconds. Without restMinutes the total is just preparation plus cooking. A recipe
  // without a cuisine or tips skips the lookup for it.
  const id = addRow('recipes', {
    title,
    description,
    publisher,
    servings,
    imageFile,
    courseId: idOf('courses', recipe.course),
    cuisineId: recipe.cuisine && idOf('cuisines', recipe.cuisine),
    tipsAboutId: recipe.tips && idOf('coreIngredients', recipe.tips.about),
    prepTimeSeconds: inSeconds(prepMinutes),
    cookTimeSeconds: inSeconds(cookMinutes),
    timeSeconds: inSeconds(prepMinutes + cookMinutes + (recipe.restMinutes ?? 0)),
    published: true,
    publishedAt,
  });
  // Positions start at 0 for the second picture, as the main image is not in this list. Three
  // pictures give rows with positions 0 and 1, a single picture gives none.
  for (const [position, image] of others.entries()) {
    addRow('recipeImages', { recipeId: id, imageFile: image, position });
  }
  // The question is the key of the answers object, so a recipe can hold each question only once.
  // Without tips the loop runs over an empty object and adds nothing.
  for (const [question, answer] of Object.entries(recipe.tips?.answers ?? {})) {
    addRow('cookingTips', { recipeId: id, question, answer });
  }
  // Techniques and diets go through the same function and are told apart by the kind passed with
  // them. An empty list, common for diets, is passed on as it is.
  setTags(id, 'TECHNIQUE', recipe.techniques);
  setTags(id, 'DIET', recipe.diets);
  addSections(id, recipe.sections);
  // Has to stay after the calls above, so that the recipe's tags, lines and steps are already
  // stored when the change is announced.
  recipeChanged(id);
  return id;
}
