/** The answers to these questions decide which recipes and plans suit the user. */
export const DIET_QUESTION = {
  questionText: 'Which diets are you interested in?',
  questionKey: 'DIET_PREFERENCE',
} as const;

export const ALLERGEN_QUESTION = {
  questionText: 'Do you have any food allergies?',
  questionKey: 'ALLERGENS',
} as const;
