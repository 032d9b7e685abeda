import { all, one, run, transaction } from '../core/database.ts';
import { defineResolvers } from '../core/resolvers.ts';

/** Steps whose screens don't exist yet count as completed for new accounts. Remove each when its screen is built. */
const DONE_FOR_NEW_ACCOUNTS = [
  'CHOOSE_ONBOARDING_PATH',
  'SELECT_PRODUCTS',
  'PANTRY_INTRO',
  'ADD_REMOVE_PANTRY_INTRO',
  'RECIPE_TABS',
  'ENABLED_COOK_NOW',
  'CREATE_RECIPE_PROMPT',
  'PLAN_DIET_QUESTIONS',
  'PLAN_INTRO',
  'RATE_APP',
];

type OnboardingStep = {
  id: number;
  step: string;
  completed: number;
  completedAt: string | null;
  extraData: string | null;
  position: number;
};

export const onboardingSteps = (userId: number) =>
  all<OnboardingStep>(
    'SELECT *, row_number() OVER (ORDER BY id) AS position FROM onboardingSteps WHERE userId = ?',
    userId,
  );

function recordOnboardingStep(
  userId: number,
  step: string,
  completed = true,
  extraData?: string | null,
) {
  run(
    `INSERT INTO onboardingSteps (userId, step, completed, completedAt, extraData) VALUES (?, ?, ?, ?, ?)
     ON CONFLICT DO UPDATE SET completed = excluded.completed, completedAt = excluded.completedAt,
       extraData = coalesce(excluded.extraData, extraData)`,
    userId,
    step,
    completed,
    completed ? new Date().toISOString() : null,
    extraData,
  );
}

export function startOnboarding(userId: number) {
  transaction(() => {
    for (const step of ['HOUSEHOLD', ...DONE_FOR_NEW_ACCOUNTS]) recordOnboardingStep(userId, step);
  });
}

export const hasCompleted = (userId: number, step: string) =>
  one('SELECT 1 FROM onboardingSteps WHERE userId = ? AND step = ? AND completed', userId, step) !==
  undefined;

export const onboardingResolvers = defineResolvers({
  Mutation: {
    onboardingStepMutation(_, { onboardingStep, completed, extraData }, context) {
      const { id } = context.requireUser();
      recordOnboardingStep(id, onboardingStep, completed, extraData);
      return { onboardingStep: onboardingSteps(id).find(({ step }) => step === onboardingStep) };
    },
  },
});
