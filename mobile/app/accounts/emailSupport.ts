import { logError } from '../core/logging/log';
import { ToastService } from '../core/toast/toastService';
import { copyText } from '../platform/otherApps/clipboard';
import { openMailLink } from '../platform/otherApps/openMailLink';
import { settings } from '../platform/settings/settings';

const SUBJECT = encodeURIComponent('Larderix Support');

/** Many devices have no mail program and don't report that, so the address is also copied. */
export async function onEmailLarderix() {
  const { supportEmail } = settings;
  if (!supportEmail) {
    ToastService.showToast('Whoever runs this service has not named an address for questions yet');
    return;
  }
  try {
    await copyText(supportEmail);
    ToastService.showToast(`Address copied: ${supportEmail}`);
  } catch (error) {
    logError(error);
    ToastService.showToast(`Write to ${supportEmail}`);
  }
  openMailLink(`mailto:${supportEmail}?subject=${SUBJECT}`).catch(logError);
}
