import { NavigationContext } from '@react-navigation/native';
import { useContext } from 'react';
import { useDeviceBack } from '../hooks/useDeviceBack';
import { useOneAtATime } from '../hooks/useOneAtATime';
import { offerToLeaveUnsaved } from './offerToLeaveUnsaved';

/** The device's back button asks before it leaves a screen with unsaved changes. */
export function useAskBeforeLeaving(hasUnsaved: boolean) {
  const screen = useContext(NavigationContext);
  const ask = useOneAtATime(async () => {
    if (await offerToLeaveUnsaved()) screen?.goBack();
  });
  useDeviceBack(ask, hasUnsaved);
}
