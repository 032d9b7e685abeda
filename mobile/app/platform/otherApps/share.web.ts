import { copyText } from './clipboard';
import type { ShareText } from './share.types';

const isDismissal = (error: unknown) =>
  error instanceof DOMException && error.name === 'AbortError';

// Copies the text if the browser can't share it. Many desktop browsers can't, and some refuse when
// the last click was too long ago.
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
