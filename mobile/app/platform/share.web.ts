import { copyText } from './clipboard';
import type { ShareText } from './share.types';

const isDismissal = (error: unknown) =>
  error instanceof DOMException && error.name === 'AbortError';

// Many desktop browsers have no share sheet, and some refuse it when the text took its time to come.
export const shareText: ShareText = async text => {
  if (navigator.share) {
    try {
      await navigator.share({ text });
      return 'share sheet';
    } catch (error) {
      if (isDismissal(error)) return 'share sheet';
    }
  }
  await copyText(text);
  return 'clipboard';
};
