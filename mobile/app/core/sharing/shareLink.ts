import { shareText } from '../../platform/share';
import { logError } from '../logging/log';
import { showFailure } from '../toast/failures';
import { ToastService } from '../toast/toastService';
import type { Maybe } from '../utils/maybe';

/** Opens the share sheet; where there is none the message is copied, and the user is told. */
export async function shareMessage(...message: Parameters<typeof shareText>) {
  try {
    const target = await shareText(...message);
    if (target === 'clipboard') ToastService.showToast('Copied to clipboard');
  } catch (error) {
    logError(error);
  }
}

/** Shares the link under which the application opens the thing again. */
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
