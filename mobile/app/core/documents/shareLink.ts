import { shareText } from '../../platform/share';
import { logError } from '../logging/log';
import { ToastService } from '../toast/toastService';

type Maybe<T> = T | null | undefined;

async function findOrTell(findLink: () => Promise<Maybe<string>>) {
  try {
    return await findLink();
  } catch (error) {
    ToastService.showNetworkErrorToast();
    logError(error);
    return undefined;
  }
}

/** Shares a message with the link under which the application opens the thing again. */
export async function shareLink(
  thing: 'recipe' | 'product' | 'plan',
  findLink: () => Promise<Maybe<string>>,
) {
  const link = await findOrTell(findLink);
  if (!link) return;
  try {
    const target = await shareText(`I found this ${thing} on Larderix! ${link}`);
    if (target === 'clipboard') ToastService.showToast('Copied to clipboard');
  } catch (error) {
    logError(error);
  }
}
