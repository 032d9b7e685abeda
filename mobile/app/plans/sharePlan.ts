import { shareLink } from '../core/documents/shareLink';

export const sharePlan = ({ dynamicLink }: { dynamicLink?: string | null }) =>
  shareLink('plan', async () => dynamicLink);
