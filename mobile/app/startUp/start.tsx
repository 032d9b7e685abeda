import { registerRootComponent } from 'expo';
import { silenceConsole } from '../core/logging/log';
import { firstSight } from '../platform/firstSight';
import { setToolkitDefaults } from '../platform/toolkitDefaults';
import { FirstScreen } from './FirstScreen';

export function start() {
  silenceConsole();
  firstSight.show(() => {
    setToolkitDefaults();
    registerRootComponent(FirstScreen);
  });
}
