import { NavigationRouteContext } from '@react-navigation/native';
import { useContext, useEffect } from 'react';
import { ToastService } from '../toast/toastService';
import { closeScreen } from './closeScreen';

/** Closes a screen whose data can't be read, and tells the user. Does nothing in a sheet. */
export function useLeaveWhenFailed({ data, error }: { data?: unknown; error?: unknown }) {
  const screen = useContext(NavigationRouteContext);
  const hasFailed = !data && !!error;
  useEffect(() => {
    if (!hasFailed || !screen) return;
    closeScreen(screen);
    ToastService.showNetworkErrorToast();
  }, [hasFailed, screen]);
}
