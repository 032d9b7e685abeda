import { useDispatch } from 'react-redux';
import { openModal } from '../../core/actions/modalActions';
import { changeLoginState } from '../../core/actions/sessionActions';
import { countWaitingChanges } from '../../core/changes/sendChanges';
import { persistor } from '../../core/graphql/client';
import { logError } from '../../core/logging/log';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { fetchUser } from '../../core/user/currentUser';
import { pluralize } from '../../core/utils/units';
import { alert } from '../../platform/controls/alert';
import { ConfirmDeleteModal } from '../components/ConfirmDeleteModal';
import { SettingsPage } from '../components/SettingsPage';
import { SettingsRow } from '../components/SettingsRow';

export default function AccountSettingsContainer({
  navigation,
}: ScreenProps<'AccountSettingsContainer'>) {
  const dispatch = useDispatch();

  const onLogout = () => dispatch(changeLoginState(false));

  const confirmLogout = () => {
    const waiting = countWaitingChanges();
    if (waiting === 0) return onLogout();
    alert(
      'Log out without a connection?',
      `${pluralize(waiting, 'change')} ${waiting === 1 ? "hasn't" : "haven't"} been sent yet and would be lost.`,
      [
        { text: 'Log out', style: 'destructive', onPress: onLogout },
        { text: 'Cancel', style: 'cancel' },
      ],
    );
  };

  const confirmDeletion = () =>
    dispatch(
      openModal({
        content: <ConfirmDeleteModal onLogout={onLogout} />,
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
      <SettingsRow hideArrow name="Logout" onPress={confirmLogout} />
      <SettingsRow hideArrow name="Delete Account" onPress={onDelete} warn />
    </SettingsPage>
  );
}
