/*
 * Draws the account menu: two rows open further screens, one logs out and one starts the deletion
 * of the account. Deletion takes two confirmations, first an alert and then a modal, and the modal
 * is given the logout to run. Refreshing the page fetches the user again.
 */
import { useDispatch } from 'react-redux';
import { openModal } from '../../core/actions/modalActions';
import { persistor } from '../../core/data/client';
import { logError } from '../../core/logging/log';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { fetchUser } from '../../core/user/currentUser';
import { alert } from '../../platform/controls/alert';
import { ConfirmDeleteModal } from '../components/ConfirmDeleteModal';
import { SettingsPage } from '../components/SettingsPage';
import { SettingsRow } from '../components/SettingsRow';
import { logOut, logOutUnlessChangesWait } from '../logOut';

export default function AccountSettingsContainer({
  navigation,
}: ScreenProps<'AccountSettingsContainer'>) {
  const dispatch = useDispatch();

  // Hands the modal plain logOut, whereas the Logout row uses logOutUnlessChangesWait.
  const confirmDeletion = () =>
    dispatch(
      openModal({
        content: <ConfirmDeleteModal onLogout={logOut} />,
      }),
    );

  const onDelete = () =>
    alert(
      'Delete your account?',
      'This will delete your account FOREVER. Are you sure you want to proceed?',
      [
        { text: 'Yes, delete it.', style: 'destructive', onPress: confirmDeletion },
        { text: 'Cancel', style: 'cancel' },
      ],
    );

  // Persisting comes after the fetch, so a failed fetch skips it and goes straight to the catch.
  // Errors are logged and not rethrown, so the promise given to onRefresh resolves either way.
  const onRefetch = async () => {
    try {
      await fetchUser();
      await persistor.persist();
    } catch (error) {
      logError(error);
    }
  };

  return (
    <SettingsPage onRefresh={onRefetch} title="Account">
      <SettingsRow
        name="Edit Profile"
        onPress={() => navigation.navigate('EditProfileContainer')}
      />
      <SettingsRow
        name="Notifications"
        onPress={() => navigation.navigate('NotificationsSettingsContainer')}
      />
      <SettingsRow hideArrow name="Logout" onPress={logOutUnlessChangesWait} />
      <SettingsRow hideArrow name="Delete Account" onPress={onDelete} warn />
    </SettingsPage>
  );
}
