import { Component, type ComponentType } from 'react';
import { connect } from 'react-redux';
import { APP_CRASHED } from '../../core/actions/actionTypes';
import { SAD_TOAST_ERROR_TYPE, sadToastShown } from '../../core/actions/sessionActions';
import { logError } from '../../core/logging/log';
import { TryAgain } from './TryAgain';

const RESTARTS_IN_A_ROW = 3;
/** After this long without an error, the restarts are counted from 0 again. */
const RECOVERED_AFTER_MS = 10_000;

type Restarting = {
  appCrashed: () => void;
  sadToastShown: typeof sadToastShown;
};

type State = { error: unknown; hasFailed: boolean };

/**
 * When a screen throws while rendering, its stack starts again from the first screen. If that keeps
 * failing, the user gets a button to try again.
 */
export function withTryAgainHandler<Props extends object>(Stack: ComponentType<Props>) {
  class Restarted extends Component<{ stackProps: Props } & Restarting, State> {
    state: State = { error: undefined, hasFailed: false };
    restarts = 0;
    failedAt = 0;

    static getDerivedStateFromError(error: unknown): State {
      return { error, hasFailed: true };
    }

    componentDidCatch(error: unknown) {
      logError(error);
      const now = Date.now();
      if (now - this.failedAt > RECOVERED_AFTER_MS) this.restarts = 0;
      this.failedAt = now;
      if (this.restarts < RESTARTS_IN_A_ROW) this.restart();
    }

    restart = () => {
      const { error } = this.state;
      this.restarts += 1;
      this.setState({ error: undefined, hasFailed: false }, () => {
        if (this.state.hasFailed) return;
        this.props.appCrashed();
        this.props.sadToastShown({ type: SAD_TOAST_ERROR_TYPE.APP_CRASH_ERROR, error });
      });
    };

    render() {
      if (!this.state.hasFailed) return <Stack {...this.props.stackProps} />;
      return this.restarts < RESTARTS_IN_A_ROW ? null : <TryAgain onPress={this.restart} />;
    }
  }

  const Connected = connect(null, {
    appCrashed: () => ({ type: APP_CRASHED }),
    sadToastShown,
  })(Restarted);

  return function WithRestart(props: Props) {
    return <Connected stackProps={props} />;
  };
}
