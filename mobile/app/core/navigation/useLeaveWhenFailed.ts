import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { ToastService } from '../toast/toastService';

/** Closes a screen whose data can't be read, and tells the user. */
export function useLeaveWhenFailed({ data, error }: { data?: unknown; error?: unknown }) {
  const navigation = useNavigation();
  const hasFailed = !data && !!error;
  useEffect(() => {
    if (!hasFailed) return;
    navigation.goBack();
    ToastService.showNetworkErrorToast();
  }, [hasFailed, navigation]);
}
