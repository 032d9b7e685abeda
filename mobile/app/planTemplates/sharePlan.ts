import { shareLink } from '../core/sharing/shareLink';

export const sharePlan = ({ dynamicLink }: { dynamicLink?: string | null }) =>
  shareLink('plan', async () => dynamicLink);
