import { ThemeButtonText } from '../../components/buttons/ThemeButton';
import { logOutUnlessChangesWait } from '../logOut';

export const LogOutButton = () => (
  <ThemeButtonText onPress={logOutUnlessChangesWait} text="Log out" />
);
