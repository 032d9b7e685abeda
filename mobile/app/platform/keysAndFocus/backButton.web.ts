import type { OnBackButton } from './backButton.types';

const listeners: (() => boolean)[] = [];

// Adds an entry to the browser's history. The next press of "back" then leaves this entry, and not
// the page.
const catchNextPress = () => {
  if (!window.history.state?.catchesBack) window.history.pushState({ catchesBack: true }, '');
};

const onBack = () => {
  const isHandled = listeners.toReversed().some(listener => listener());
  if (isHandled) catchNextPress();
  else window.history.back();
};

export const onBackButton: OnBackButton = listener => {
  if (listeners.length === 0) {
    window.addEventListener('popstate', onBack);
    // Browsers ignore entries that were added before the first click.
    window.addEventListener('click', catchNextPress, true);
  }
  listeners.push(listener);

  return () => {
    listeners.splice(listeners.lastIndexOf(listener), 1);
    if (listeners.length > 0) return;
    window.removeEventListener('popstate', onBack);
    window.removeEventListener('click', catchNextPress, true);
  };
};
