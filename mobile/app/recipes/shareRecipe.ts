import { shareLink } from '../core/documents/shareLink';

export const shareRecipe = ({ dynamicLink }: { id: string; dynamicLink?: string | null }) =>
  shareLink('recipe', async () => dynamicLink);
