import { RefreshControl as PhoneRefreshControl } from 'react-native';
import type { RefreshControlProps, RefreshControlType } from './RefreshControl.types';
import { useRefresh } from './useRefresh';

const GREEN = '#11CD86';

/**
 * React Native hides the spinner immediately unless `refreshing` is set, so this sets it until the
 * refresh has ended.
 */
function PatientRefreshControl({ onRefresh, refreshing, ...control }: RefreshControlProps) {
  const { isBusy, refresh } = useRefresh({ onRefresh, refreshing });
  return (
    <PhoneRefreshControl
      {...control}
      colors={[GREEN]}
      onRefresh={refresh}
      refreshing={isBusy}
      tintColor={GREEN}
    />
  );
}

export const RefreshControl: RefreshControlType = PatientRefreshControl;
