import { shareText } from '../../platform/otherApps/share';
import { logError } from '../logging/log';
import { showFailure } from '../toast/failures';
import { ToastService } from '../toast/toastService';
import type { Maybe } from '../utils/maybe';

/** Opens the share sheet. Where there is none, it copies the message and tells the user. */
export async function shareMessage(...message: Parameters<typeof shareText>) {
  try {
    const target = await shareText(...message);
    if (target === 'clipboard') ToastService.showToast('Copied to clipboard');
  } catch (error) {
    logError(error);
  }
}

/** Shares a link that opens the same thing in the application. */
export async function shareLink(
  thing: 'recipe' | 'product' | 'plan',
  findLink: () => Promise<Maybe<string>>,
) {
  try {
    const link = await findLink();
    if (link) await shareMessage(`I found this ${thing} on Larderix! ${link}`);
  } catch (error) {
    showFailure(error);
  }
}
