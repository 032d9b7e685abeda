import { type ComponentType, type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { logError } from '../../core/logging/log';
import { preloadIcons } from '../../platform/preloadIcons';
import Loading from './Loading';
import { TryAgain } from './TryAgain';

const FIRST_SCREEN_STANDS_MS = 3000;

type State = 'loading' | 'loaded' | 'failed';

type Load = () => Promise<void>;

const loaders: Load[] = [];
let isRestLoaded = false;

const loadNow = (load: Load) => load().catch(logError);

/** Code that is loaded late may itself name more that can be loaded later. */
function register(load: Load) {
  if (isRestLoaded) loadNow(load);
  else loaders.push(load);
}

/** Loads the code that hasn't been needed yet, so that hardly anyone ever waits for it. */
export const loadTheRest = () =>
  setTimeout(() => {
    isRestLoaded = true;
    for (const load of [...loaders, preloadIcons]) loadNow(load);
  }, FIRST_SCREEN_STANDS_MS);

const WaitingPage = ({ children }: { children: ReactNode }) => (
  <View style={styles.page}>{children}</View>
);

/**
 * A component that the start does without: in the browser it comes in a file of its own. `Waiting`
 * stands in for it until then, or else a loading sign in a `Frame`, where a failed attempt can be repeated.
 */
export function loadLater<Props extends object>(
  load: () => Promise<{ default: ComponentType<Props> }>,
  Waiting?: ComponentType<Props>,
  Frame: ComponentType<{ children: ReactNode }> = WaitingPage,
) {
  let Loaded: ComponentType<Props> | undefined;
  const fetch = async () => {
    Loaded ??= (await load()).default;
  };
  register(fetch);

  return function LoadedLater(props: Props) {
    const [state, setState] = useState<State>('loading');
    useEffect(() => {
      if (Loaded || state !== 'loading') return;
      fetch().then(
        () => setState('loaded'),
        error => {
          logError(error);
          setState('failed');
        },
      );
    }, [state]);

    if (Loaded) return <Loaded {...props} />;
    if (Waiting) return <Waiting {...props} />;
    return (
      <Frame>
        {state === 'failed' ? <TryAgain onPress={() => setState('loading')} /> : <Loading />}
      </Frame>
    );
  };
}

const styles = StyleSheet.create({ page: { backgroundColor: 'white', flex: 1 } });
