import { alert } from './alert';
import type { OpenOutside } from './openOutside.types';

function openTab(address: string) {
  const tab = window.open(address, '_blank');
  if (!tab) return false;
  tab.opener = null;
  return true;
}

/** A while after the last press, browsers take a new tab for an advertisement: then another press opens it. */
export const openOutside: OpenOutside = async address => {
  if (openTab(address)) return true;
  let hasOpened = false;
  await alert('', 'Your browser has held back a new tab.', [
    { text: 'Cancel', style: 'cancel' },
    {
      text: 'Open it',
      onPress: () => {
        hasOpened = openTab(address);
      },
    },
  ]);
  return hasOpened;
};
