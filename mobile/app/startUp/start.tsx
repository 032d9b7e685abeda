import { registerRootComponent } from 'expo';
import { configureStore } from '../core/store/configureStore';
import { withDynamicLink } from '../navigation/flows/withDynamicLink';
import { keepSplashScreen } from '../platform/splashScreen';
import { setToolkitDefaults } from '../platform/toolkitDefaults';
import { App } from './App';
import { ROOTS } from './rootFlows';

const silence = () => {};

/** Developers switch on the loggers instead: see the setting `printedLoggers`. */
function silenceConsole() {
  for (const output of ['log', 'info', 'warn', 'error', 'debug'] as const) {
    console[output] = silence;
  }
}

export function start() {
  silenceConsole();
  keepSplashScreen();
  setToolkitDefaults();
  const store = configureStore(ROOTS);
  registerRootComponent(withDynamicLink(() => <App store={store} />));
}
