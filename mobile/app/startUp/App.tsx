import { ApolloProvider } from '@apollo/client/react';
import { Component } from 'react';
import { Provider } from 'react-redux';
import { loadTheRest } from '../components/common/loadLater';
import { TryAgain } from '../components/common/TryAgain';
import { APP_CRASHED } from '../core/actions/actionTypes';
import { closeShowcaseModal } from '../core/actions/modalActions';
import { client, forgetServerData } from '../core/graphql/client';
import { logError } from '../core/logging/log';
import { sendDelayedSaves } from '../core/session/savesInOrder';
import { closeSheet } from '../core/sheets';
import type { AppStore } from '../core/store/appStore';
import { ToastService } from '../core/toast/toastService';
import { checkAndClearCache } from '../core/utils/checkAndClearCache';
import { appState } from '../platform/appState';
import { firstSight } from '../platform/firstSight';
import { otherTabs } from '../platform/otherTabs';
import { fetchUpdate } from '../platform/scriptUpdates';
import { InnerContainer } from './InnerContainer';
import { keepFirstScreen } from './keepFirstScreen';
import { announceReady, setUpThirdParty } from './prepare';

const FIRST_SCREEN_STANDS_MS = 3000;

type Props = { store: AppStore };

/** Draws the screens and keeps the memory in check. */
export class App extends Component<Props, { hasFailed: boolean }> {
  state = { hasFailed: false };
  private firstScreenStands?: ReturnType<typeof setTimeout>;

  static getDerivedStateFromError = () => ({ hasFailed: true });

  componentDidMount() {
    announceReady();
    this.firstScreenStands = setTimeout(() => {
      keepFirstScreen();
      checkAndClearCache();
      loadTheRest();
    }, FIRST_SCREEN_STANDS_MS);
    setUpThirdParty();
    // What this tab knows of a user who has signed out in another one must not be stored again.
    otherTabs.beforeRestart(forgetServerData);
    // These stay for the life of the process, as this component does.
    appState.onMemoryWarning(checkAndClearCache);
    appState.onChange(state => {
      // An application that isn't shown may be ended at any time, and then an "Undo" came too late.
      if (state === 'background' && sendDelayedSaves()) ToastService.hideToasts();
      if (state === 'background') keepFirstScreen();
      if (state !== 'active') return;
      checkAndClearCache();
      fetchUpdate().catch(logError);
    });
  }

  componentWillUnmount() {
    clearTimeout(this.firstScreenStands);
  }

  componentDidCatch(error: Error) {
    firstSight.end();
    logError(error);
  }

  private tryAgain = () => {
    const { dispatch } = this.props.store;
    // The screens have a net of their own: what failed is a modal, and would fail again.
    closeSheet();
    dispatch(closeShowcaseModal());
    // The screens are drawn anew, and the session has to be led to its first one again.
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
