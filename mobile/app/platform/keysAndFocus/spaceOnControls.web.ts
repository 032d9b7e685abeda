const CONTROLS = ['checkbox', 'switch', 'radio', 'tab'].map(role => `[role=${role}]:not(input)`);

// react-native-web lets the space key press only buttons. On other controls it would scroll the
// page.
document.addEventListener('keydown', event => {
  const { code, target } = event;
  if (code !== 'Space' || !(target instanceof HTMLElement) || !target.matches(CONTROLS.join())) {
    return;
  }
  event.preventDefault();
  if (!event.repeat) target.click();
});

export {};
