import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';

/**
 * The display stays on until the returned function is called. Every holder needs a name of its own:
 * the last one to let go turns it off.
 */
export function keepAwake(holder: string) {
  const activation = activateKeepAwakeAsync(holder);
  const ignoreRefusal = () => {
    // A browser may know no such thing or save its battery: the display then follows the system.
  };
  activation.catch(ignoreRefusal);
  return () => {
    activation.then(() => deactivateKeepAwake(holder)).catch(ignoreRefusal);
  };
}
