import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';

/**
 * Keeps the display on until the returned function is called. Each caller needs its own name, so
 * that the display stays on until the last one has finished.
 */
export function keepAwake(holder: string) {
  const activation = activateKeepAwakeAsync(holder);
  const ignoreRefusal = () => {
    // Some browsers don't support this, or refuse it to save energy. The display then turns off as
    // usual.
  };
  activation.catch(ignoreRefusal);
  return () => {
    activation.then(() => deactivateKeepAwake(holder)).catch(ignoreRefusal);
  };
}
