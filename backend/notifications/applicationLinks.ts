import { ownAddress } from '../core/web/ownAddress.ts';
import type { Push } from '../messages/pushMessage.ts';
import type { CHECKLIST_STEPS } from '../schema/words.ts';

const linkWith = (query: Record<string, string>) =>
  `${ownAddress()}/?${new URLSearchParams(query)}`;

/** Opens the application with the pantry. */
export const pantryLink = () => ownAddress();

export const productLink = (id: number) =>
  linkWith({ link_type: 'product', product_id: String(id) });

export const recipeLink = (id: number, title: string) =>
  linkWith({ link_type: 'recipe_detail', recipe_id: String(id), title });

/** Opens the same screen as a push message with these data. */
export const notificationLink = (data: Push['data']) =>
  linkWith({ link_type: 'notification', ...data });

/** Does the same as the button on this card of the "Getting Started" list. */
export const firstStepLink = (step: (typeof CHECKLIST_STEPS)[number]) =>
  linkWith({ link_type: 'first_step', step });
