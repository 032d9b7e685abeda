import { useEffect, useState } from 'react';
import { useDispatch } from 'react-redux';
import { updateNotificationsEnabled } from '../core/actions/settingsActions';
import { logError } from '../core/logging/log';
import {
  hasNotificationPermissions,
  requestNotificationPermissions,
} from '../core/utils/notificationPermissions';
import { appState } from '../platform/services/appState';
import { openApplicationSettings } from '../platform/settings/systemSettings';

/** Whether push messages are allowed, and the function that asks the user for permission. */
export function useNotificationPermission() {
  const [notificationsEnabled, setEnabled] = useState(false);
  const dispatch = useDispatch();

  useEffect(() => {
    const read = () => {
      hasNotificationPermissions().then(setEnabled).catch(logError);
    };
    read();
    // The user may have changed the permission in the system's settings before returning.
    return appState.onChange(state => state === 'active' && read());
  }, []);

  const onRequestNotifications = async () => {
    try {
      if (!notificationsEnabled) await requestNotificationPermissions();
    } catch {
      setEnabled(false);
      await openApplicationSettings().catch(logError);
      return false;
    }
    setEnabled(true);
    dispatch(updateNotificationsEnabled());
    return true;
  };

  return { notificationsEnabled, onRequestNotifications };
}
