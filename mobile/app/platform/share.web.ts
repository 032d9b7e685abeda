import { copyText } from './clipboard';
import type { ShareText } from './share.types';

// Many desktop browsers have no share sheet.
export const shareText: ShareText = async text => {
  if (!navigator.share) {
    await copyText(text);
    return 'clipboard';
  }
  try {
    await navigator.share({ text });
  } catch (error) {
    const isDismissed = error instanceof DOMException && error.name === 'AbortError';
    if (!isDismissed) throw error;
  }
  return 'share sheet';
};
