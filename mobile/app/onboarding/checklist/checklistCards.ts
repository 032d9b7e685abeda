import type { ImageSourcePropType } from 'react-native';
import type { ChecklistStep } from '../../core/onboarding/checklistItems';

type Tip = { picture: ImageSourcePropType; text: string };

type ChecklistItemInfo = {
  picture: ImageSourcePropType;
  title: string;
  description: string;
  /** The explanations on the card, from top to bottom. */
  content: Tip[];
  /** The labels of the main and the second button; `startStep` handles the presses. */
  ctaButtons: string[];
};

const PICTURES = {
  alarm: require('../../../assets/icons/onboarding/alarm.png'),
  apple: require('../../../assets/icons/onboarding/apple.png'),
  cart: require('../../../assets/icons/onboarding/cart.png'),
  chef: require('../../../assets/icons/onboarding/chef.png'),
  folder: require('../../../assets/icons/onboarding/folder.png'),
  heart: require('../../../assets/icons/onboarding/heart.png'),
  home: require('../../../assets/icons/onboarding/create-household.png'),
  household: require('../../../assets/icons/onboarding/household.png'),
  list: require('../../../assets/icons/onboarding/list.png'),
  pantry: require('../../../assets/icons/onboarding/pantry.png'),
  receipt: require('../../../assets/icons/onboarding/receipt.png'),
  recipe: require('../../../assets/icons/onboarding/recipe.png'),
  reminder: require('../../../assets/icons/onboarding/reminder.png'),
  scan: require('../../../assets/icons/onboarding/scan.png'),
  speech: require('../../../assets/icons/onboarding/speech.png'),
  star: require('../../../assets/icons/onboarding/star.png'),
  stores: require('../../../assets/icons/onboarding/stores.png'),
  sync: require('../../../assets/icons/onboarding/sync.png'),
  trophy: require('../../../assets/icons/onboarding/trophy.png'),
  web: require('../../../assets/icons/onboarding/web.png'),
};

export const ONBOARDING_CHECKLIST_ITEMS: Record<ChecklistStep, ChecklistItemInfo> = {
  STORE_CONNECTION: {
    picture: PICTURES.sync,
    title: 'Connect a store',
    description: 'Import groceries to your pantry from your store account',
    content: [
      {
        picture: PICTURES.stores,
        text: 'Connect the account that you shop with, and the food you buy finds its own way into your pantry.',
      },
      {
        picture: PICTURES.receipt,
        text: 'After every purchase at a connected store, the new products are downloaded for you.',
      },
    ],
    ctaButtons: ['Connect a store'],
  },
  SCAN_A_BARCODE: {
    picture: PICTURES.pantry,
    title: 'Import your pantry',
    description: 'Add products from your kitchen with the barcode scanner',
    content: [
      {
        picture: PICTURES.pantry,
        text: 'Your pantry knows what is in your kitchen. Start by scanning the products on your shelves.',
      },
      {
        picture: PICTURES.list,
        text: 'The green plus button on the Pantry tab shows every way of adding products.',
      },
      {
        picture: PICTURES.scan,
        text: 'The scanner is best for the first time. Later, a connected store or a photo of the receipt is quicker.',
      },
    ],
    ctaButtons: ['Open Barcode Scanner'],
  },
  ACCEPT_EXPIRATION_WAIVER: {
    picture: PICTURES.alarm,
    title: 'Turn on expiration notifications',
    description: 'Get alerts on expiring foods and recipes that use them',
    content: [
      {
        picture: PICTURES.reminder,
        text: 'We tell you when something in your pantry won’t keep much longer, and suggest recipes that use it up.',
      },
    ],
    ctaButtons: ['Turn on notifications'],
  },
  ORDER_YOUR_GROCERIES_CARD: {
    picture: PICTURES.apple,
    title: 'Order groceries',
    description: 'Transfer a shopping cart to your local store for pick up or delivery',
    content: [
      {
        picture: PICTURES.stores,
        text: 'Your shopping list is matched to what nearby stores have, with their prices. Tap a store on the Shop tab to see its cart.',
      },
      {
        picture: PICTURES.cart,
        text: 'Look through the products, then transfer the cart to your store account and check out there.',
      },
    ],
    ctaButtons: ['View shopping carts'],
  },
  LEAVE_A_REVIEW: {
    picture: PICTURES.speech,
    title: 'Leave a review',
    description: 'Help make Larderix better by leaving us a review',
    content: [
      {
        picture: PICTURES.star,
        text: 'We read everything that you write to us, and it decides what we work on next. Are you enjoying Larderix?',
      },
    ],
    ctaButtons: ['Love it!', 'Not really'],
  },
  IMPORT_YOUR_RECIPES: {
    picture: PICTURES.folder,
    title: 'Import your recipes',
    description: 'Import recipes from any website or write your own',
    content: [
      {
        picture: PICTURES.recipe,
        text: 'The green plus button on the Cook tab adds recipes: your own, or those that you have found.',
      },
      {
        picture: PICTURES.scan,
        text: 'Take a photo of a page in a cookbook, and we read it for you.',
      },
      {
        picture: PICTURES.web,
        text: 'Found one on the web? Paste its address, or send it here with your browser’s share button.',
      },
    ],
    ctaButtons: ['Import a recipe by URL'],
  },
  COOK_A_RECIPE: {
    picture: PICTURES.chef,
    title: 'Cook a recipe',
    description: 'Use Cook Now to find recipes you can make with items in your pantry',
    content: [
      {
        picture: PICTURES.pantry,
        text: 'Turn on Cook Now on the Cook tab to see the recipes for which you have the ingredients.',
      },
      {
        picture: PICTURES.recipe,
        text: 'The Directions tab of a recipe shows each ingredient beside the step that needs it.',
      },
      {
        picture: PICTURES.chef,
        text: 'Tell us when you have cooked it, and your pantry is brought up to date.',
      },
    ],
    ctaButtons: ['Find recipes to Cook Now'],
  },
  ADD_RECIPE_TO_SHOPPING_CART: {
    picture: PICTURES.cart,
    title: 'Shop by recipe',
    description: "Ingredients you're missing will add to the shopping list",
    content: [
      {
        picture: PICTURES.recipe,
        text: 'Press and hold a recipe, or use its plus button, to put it on your shopping list.',
      },
      {
        picture: PICTURES.pantry,
        text: 'You see what is missing and what your pantry has, and choose what is added.',
      },
      {
        picture: PICTURES.list,
        text: 'The list adds up what several recipes need. Tap a recipe on the Shop tab to see only its ingredients.',
      },
    ],
    ctaButtons: ['Shop all recipes'],
  },
  SET_DIET_PREFERENCES: {
    picture: PICTURES.heart,
    title: 'Set diets, allergens & dislikes',
    description: 'Recipes will be filtered to match your dietary preferences',
    content: [
      {
        picture: PICTURES.heart,
        text: 'Tell us your diets, your allergens and what you don’t like, and you find your recipes faster.',
      },
      {
        picture: PICTURES.recipe,
        text: 'You can change them at any time: with the filter button on the Cook tab, or in the settings of your profile.',
      },
    ],
    ctaButtons: ['Set diet preferences'],
  },
  INVITE_YOUR_HOUSEMATES: {
    picture: PICTURES.home,
    title: 'Invite your housemates',
    description: 'Share the same pantry, shopping list & recipe collections',
    content: [
      {
        picture: PICTURES.household,
        text: 'Everybody in your household shares one pantry, one shopping list and all recipe collections.',
      },
      {
        picture: PICTURES.speech,
        text: 'Send them your invite code. They enter it once they have created their account.',
      },
    ],
    ctaButtons: ['Invite Housemates', "It's just me"],
  },
  SET_A_HIGHSCORE: {
    picture: PICTURES.trophy,
    title: 'Set a Highscore',
    description: 'Play the Larderix mini game',
    content: [],
    ctaButtons: [],
  },
};
