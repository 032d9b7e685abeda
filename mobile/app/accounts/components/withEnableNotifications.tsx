import { type ComponentType, useEffect, useState } from 'react';
import { useDispatch } from 'react-redux';
import { updateNotificationsEnabled } from '../../core/actions/settingsActions';
import { logError } from '../../core/logging/log';
import { ToastService } from '../../core/toast/toastService';
import { appState } from '../../platform/appState';
import { notifications } from '../../platform/notifications';
import { openApplicationSettings } from '../../platform/systemSettings';

const letUserChangeTheirMind = async () => {
  if (await openApplicationSettings()) return;
  ToastService.showToast('Please allow notifications for this page in the browser.');
};

function useNotificationPermission() {
  const [notificationsEnabled, setEnabled] = useState(false);
  const dispatch = useDispatch();

  useEffect(() => {
    const read = () => {
      notifications.hasPermission().then(setEnabled).catch(logError);
    };
    read();
    // The user may come back from the system's settings.
    return appState.onChange(state => state === 'active' && read());
  }, []);

  const onRequestNotifications = async () => {
    const isGranted = notificationsEnabled || (await notifications.requestPermission());
    setEnabled(isGranted);
    if (isGranted) dispatch(updateNotificationsEnabled());
    else await letUserChangeTheirMind().catch(logError);
    return isGranted;
  };

  return { notificationsEnabled, onRequestNotifications };
}

export type WithEnableNotifications = ReturnType<typeof useNotificationPermission>;

/** Tells whether push messages may be shown, and asks the user for it. */
export function withEnableNotifications<Props extends WithEnableNotifications>(
  Screen: ComponentType<Props>,
) {
  return function EnableNotifications(props: Omit<Props, keyof WithEnableNotifications>) {
    return <Screen {...(props as Props)} {...useNotificationPermission()} />;
  };
}
