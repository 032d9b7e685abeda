import { membersOf } from '../accounts/households.ts';
import { hasCompleted } from '../accounts/onboardingSteps.ts';
import { sql } from '../core/database/sql.ts';
import { DAY_MS } from '../core/dates/durations.ts';
import type { User } from '../core/graphql/context.ts';
import { firstStepLink } from './applicationLinks.ts';
import { type Kind, untilSwitchedOff } from './kind.ts';

const MAIL_AT = 10;

type Tip = {
  /** Counted from the day on which the user joined. */
  day: number;
  /** The step of the "Getting Started" list after which nobody needs this tip any more. */
  step: Parameters<typeof firstStepLink>[0];
  /** Another step that asks for the same, for example on the way to the first meal plan. */
  otherStep?: string;
  /** Whether each member of a household has to do it for themself. */
  isPersonal?: boolean;
  title: string;
  text: string;
  button: string;
};

const TIPS: Tip[] = [
  {
    day: 1,
    step: 'STORE_CONNECTION',
    title: 'Let your groceries put themselves away',
    text: 'Connect the store where you shop. What you buy there comes into your pantry by itself, with its date.',
    button: 'Connect a store',
  },
  {
    day: 3,
    step: 'SCAN_A_BARCODE',
    title: 'Your kitchen in five minutes',
    text: 'Hold what is on your shelves in front of the camera, one barcode after the other. From then on you know at the store what you have at home.',
    button: 'Open the scanner',
  },
  {
    day: 5,
    step: 'SET_DIET_PREFERENCES',
    otherStep: 'PLAN_DIET_QUESTIONS',
    isPersonal: true,
    title: 'Nothing on your plate that you can’t eat',
    text: 'Say once what you are allergic to, or what you don’t like. Recipes that contain it stay away, and nothing is replaced by it.',
    button: 'Choose diets and allergens',
  },
  {
    day: 8,
    step: 'IMPORT_YOUR_RECIPES',
    title: 'Bring your favorite recipes',
    text: 'Paste the address of a recipe, or photograph a page of your cookbook. It then shows what you already have for it, and puts the rest on your list.',
    button: 'Import a recipe',
  },
  {
    day: 12,
    step: 'INVITE_YOUR_HOUSEMATES',
    title: 'One list for everybody at home',
    text: 'Invite the people you live with. You then share the pantry and the shopping list, and nobody comes home with a second carton of milk.',
    button: 'Invite your housemates',
  },
];

function isDone(user: User, { step, otherStep = step, isPersonal }: Tip) {
  const members = isPersonal ? [user] : membersOf(user.householdId);
  const hasHousemates = members.length > 1;
  return (
    members.some(({ id }) => hasCompleted(id, step) || hasCompleted(id, otherStep)) ||
    (step === 'INVITE_YOUR_HOUSEMATES' && hasHousemates)
  );
}

export const firstTips = {
  TIP_MAIL: {
    ...untilSwitchedOff('onboardingTipsEmailEnabled'),
    dueAt: ({ hour, at }) =>
      hour === MAIL_AT
        ? TIPS.map(({ day, step }) => {
            // These are a little more than a day, because a day in autumn has 25 hours.
            const [from, to] = [day + 0.6, day - 0.5].map(days =>
              new Date(at - days * DAY_MS).toISOString(),
            );
            return { occasion: step, condition: sql`dateJoined BETWEEN ${from} AND ${to}` };
          })
        : [],
    writeMail(user, occasion) {
      const tip = TIPS.find(({ step }) => step === occasion);
      if (!tip || isDone(user, tip)) return undefined;
      const { step, title, text, button } = tip;
      return {
        subject: title,
        title,
        paragraphs: [text],
        button: { label: button, address: firstStepLink(step) },
      };
    },
  },
} satisfies Record<string, Kind>;
