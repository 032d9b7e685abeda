import type { MessageKind } from '../messages/tables.ts';
import { dinnerIdeas } from './dinnerIdeas.ts';
import { expiringFood } from './expiringFood.ts';
import { firstTips } from './firstTips.ts';
import { importedRecipes } from './importedRecipes.ts';
import type { Kind } from './kind.ts';
import { mealPlanning } from './mealPlanning.ts';
import { newPurchases } from './newPurchases.ts';
import { productNews } from './productNews.ts';
import { storeSignIn } from './storeSignIn.ts';

export const KINDS: Record<MessageKind, Kind> = {
  ...expiringFood,
  ...newPurchases,
  ...mealPlanning,
  ...dinnerIdeas,
  ...firstTips,
  ...productNews,
  ...storeSignIn,
  ...importedRecipes,
};
