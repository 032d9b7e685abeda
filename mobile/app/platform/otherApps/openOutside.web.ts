import { alert } from '../controls/alert';
import type { OpenOutside } from './openOutside.types';

function openTab(address: string) {
  const tab = window.open(address, '_blank');
  if (!tab) return false;
  tab.opener = null;
  return true;
}

/**
 * Browsers block a new tab if the last click was too long ago. Then a dialog asks for another
 * click.
 */
export const openOutside: OpenOutside = async address => {
  if (openTab(address)) return 'opened';
  let outcome: Awaited<ReturnType<OpenOutside>> = 'declined';
  await alert('', 'Your browser has held back a new tab.', [
    { text: 'Cancel', style: 'cancel' },
    {
      text: 'Open it',
      onPress: () => {
        outcome = openTab(address) ? 'opened' : 'failed';
      },
    },
  ]);
  return outcome;
};
