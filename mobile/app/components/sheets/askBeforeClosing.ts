import { alert } from '../../platform/controls/alert';

/** Asks before a sheet closes whose typed text isn't stored anywhere else. */
export const askBeforeClosing = (closeSheet: () => void) =>
  alert('', 'Are you sure you want to close without saving?', [
    { text: 'Keep writing' },
    { text: 'Close', style: 'cancel', onPress: closeSheet },
  ]);
