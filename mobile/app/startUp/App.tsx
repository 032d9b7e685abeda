import { ApolloProvider } from '@apollo/client/react';
import { Component } from 'react';
import { Provider } from 'react-redux';
import { loadTheRest } from '../components/waiting/lazyComponent';
import { TryAgain } from '../components/waiting/TryAgain';
import { APP_CRASHED } from '../core/actions/actionTypes';
import { closeShowcaseModal } from '../core/actions/modalActions';
import { checkAndClearCache, client, forgetServerData, persistor } from '../core/data/client';
import { sendChanges, sendChangesNow } from '../core/data/connection';
import { logError } from '../core/logging/log';
import { closeSheet } from '../core/sheets';
import { type AppStore, statePersistor } from '../core/store/appStore';
import { USUAL_SCREENS } from '../navigation/lazyScreens';
import { appState } from '../platform/services/appState';
import { otherTabs } from '../platform/startUp/otherTabs';
import { fetchUpdate } from '../platform/startUp/scriptUpdates';
import { splashScreen } from '../platform/startUp/splashScreen';
import { InnerContainer } from './InnerContainer';
import { announceReady, setUpThirdParty } from './prepare';

/** Long enough for the first screen to be ready, even on a slow phone and after a first press. */
const FIRST_SCREEN_STANDS_MS = 5000;

const loadSheetOpeners = async () => {
  await import('../navigation/sheetOpeners');
};

type Props = { store: AppStore };

/** Renders the screens and keeps the cache small. */
export class App extends Component<Props, { hasFailed: boolean }> {
  state = { hasFailed: false };
  private firstScreenStands?: ReturnType<typeof setTimeout>;
  private stopPersisting?: () => void;

  static getDerivedStateFromError = () => ({ hasFailed: true });

  componentDidMount() {
    announceReady();
    this.firstScreenStands = setTimeout(
      () => loadTheRest([...USUAL_SCREENS, loadSheetOpeners, checkAndClearCache]),
      FIRST_SCREEN_STANDS_MS,
    );
    this.stopPersisting = persistor.persistAtRest();
    setUpThirdParty();
    // After signing out in another tab, this tab must not leave the former user's data behind.
    otherTabs.beforeRestart(async () => {
      await forgetServerData();
      await Promise.all([persistor.purge(), statePersistor.whenWorkIsStored()]);
      // What arrived until now may have been stored after the other tab had deleted everything.
      await statePersistor.purge();
    });
    // These listeners are never removed, because this component exists as long as the process.
    appState.onMemoryWarning(checkAndClearCache);
    appState.onChange(state => {
      // An application in the background may be ended at any time, so changes that wait for an
      // "Undo" are sent now.
      if (state === 'background') sendChangesNow();
      if (state !== 'active') return;
      if (this.props.store.getState().authProps.loggedIn) sendChanges();
      checkAndClearCache();
      fetchUpdate().catch(logError);
    });
  }

  componentWillUnmount() {
    clearTimeout(this.firstScreenStands);
    this.stopPersisting?.();
  }

  componentDidCatch(error: Error) {
    splashScreen.hide();
    logError(error);
  }

  private tryAgain = () => {
    const { dispatch } = this.props.store;
    // The screens have an error boundary of their own, so a modal has failed. It would fail again
    // if it stayed open.
    closeSheet();
    dispatch(closeShowcaseModal());
    // The screens are mounted anew, so the user has to be led to the right one again.
    dispatch({ type: APP_CRASHED });
    this.setState({ hasFailed: false });
  };

  render() {
    if (this.state.hasFailed) return <TryAgain onPress={this.tryAgain} />;
    return (
      <Provider store={this.props.store}>
        <ApolloProvider client={client}>
          <InnerContainer />
        </ApolloProvider>
      </Provider>
    );
  }
}
