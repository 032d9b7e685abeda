import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/common/testing';
import { answerTo } from '../../core/graphql/testing';
import { NavigationService } from '../../core/navigation/navigationService';
import { ONBOARDING_MUTATION } from '../../core/onboarding/onboardingProgress';
import { knowRosa, rosa } from '../../core/user/testing';
import { USER_QUERY } from '../../core/user/userCatalog';
import OnboardingChecklistDetail from './OnboardingChecklistDetail';

test('a late answer closes the card, but not the screen that the user has opened meanwhile', async () => {
  answerTo(ONBOARDING_MUTATION);
  answerTo(USER_QUERY, { me: rosa });
  knowRosa();
  const navigator = { canGoBack: () => true, isReady: () => true, dispatch: jest.fn() };
  NavigationService.setNavigator(navigator as never);
  const props = {
    navigation: { goBack: jest.fn() },
    route: { params: { step: 'INVITE_YOUR_HOUSEMATES' } },
  };
  await renderWithStore(screenWith(OnboardingChecklistDetail, props));
  await fireEvent.press(screen.getByText("It's just me"));
  await waitFor(() => expect(props.navigation.goBack).toHaveBeenCalledTimes(1));
  expect(navigator.dispatch).not.toHaveBeenCalled();
});
