import { useNavigationState, useRoute } from '@react-navigation/native';
import { LogOutButton } from '../accounts/components/LogOutButton';
import { ThemeButtonText } from '../components/buttons/ThemeButton';
import { NavigationService } from '../core/navigation/navigationService';

/** Replaces the back arrow, which is missing together with its screen. */
export function GoBackButton() {
  const { key } = useRoute();
  const isFirstOfStack = useNavigationState(({ routes }) => routes[0].key === key);
  if (isFirstOfStack) return null;
  return <ThemeButtonText onPress={() => NavigationService.goBack()} text="Go back" />;
}

export const BackOrLogOut = () => (
  <>
    <GoBackButton />
    <LogOutButton />
  </>
);
