import { shareLink } from '../core/sharing/shareLink';

export const shareRecipe = ({ dynamicLink }: { id: string; dynamicLink?: string | null }) =>
  shareLink('recipe', async () => dynamicLink);
