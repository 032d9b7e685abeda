import { type ComponentType, type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { logError } from '../../core/logging/log';
import { preloadIcons } from '../../platform/preloadIcons';
import Loading from './Loading';
import { TryAgain } from './TryAgain';

const FIRST_SCREEN_STANDS_MS = 3000;

type State = 'loading' | 'loaded' | 'failed';

const loaders: (() => Promise<void>)[] = [];

/** Loads the code that hasn't been needed yet, so that hardly anyone ever waits for it. */
export const loadTheRest = () =>
  setTimeout(() => {
    for (const load of [...loaders, preloadIcons]) load().catch(logError);
  }, FIRST_SCREEN_STANDS_MS);

const WaitingPage = ({ children }: { children: ReactNode }) => (
  <View style={styles.page}>{children}</View>
);

/**
 * A component that the start does without: in the browser it comes in a file of its own. `Waiting`
 * stands in for it until then.
 */
export function loadLater<Props extends object>(
  load: () => Promise<{ default: ComponentType<Props> }>,
  Waiting?: ComponentType<Props>,
) {
  let Loaded: ComponentType<Props> | undefined;
  const fetch = async () => {
    Loaded ??= (await load()).default;
  };
  loaders.push(fetch);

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
      <WaitingPage>
        {state === 'failed' ? <TryAgain onPress={() => setState('loading')} /> : <Loading />}
      </WaitingPage>
    );
  };
}

const styles = StyleSheet.create({ page: { backgroundColor: 'white', flex: 1 } });
