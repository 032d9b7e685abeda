import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Linking } from 'react-native';
import { renderWithStore, screenWith } from '../../components/testing';
import { answerTo } from '../../core/data/testing';
import * as closing from '../../core/navigation/closeScreen';
import { ONBOARDING_MUTATION } from '../../core/onboarding/onboardingProgress';
import { CREATE_REPORT } from '../../core/reports/reportCatalog';
import { knowRosa, rosa } from '../../core/user/testing';
import { USER_QUERY } from '../../core/user/userCatalog';
import OnboardingChecklistDetail from './OnboardingChecklistDetail';

test('after a late answer, the card closes, and no other screen that is open by then', async () => {
  const closeScreen = jest.spyOn(closing, 'closeScreen').mockReturnValue();
  answerTo(ONBOARDING_MUTATION);
  answerTo(USER_QUERY, { me: rosa });
  knowRosa();
  const route = { key: 'card', params: { step: 'INVITE_YOUR_HOUSEMATES' } };
  await renderWithStore(screenWith(OnboardingChecklistDetail, { route }));
  await fireEvent.press(screen.getByText("It's just me"));
  await waitFor(() => expect(closeScreen.mock.calls).toEqual([[route]]));
});

test('who says on the card that they love the application isn’t asked again elsewhere', async () => {
  jest.spyOn(Linking, 'openURL').mockResolvedValue();
  const record = answerTo(ONBOARDING_MUTATION);
  const report = answerTo(CREATE_REPORT);
  answerTo(USER_QUERY, { me: rosa });
  knowRosa();
  const route = { key: 'card', params: { step: 'LEAVE_A_REVIEW' } };
  await renderWithStore(screenWith(OnboardingChecklistDetail, { route }));
  await fireEvent.press(screen.getByText('Love it!'));
  await waitFor(() => expect(report).toHaveBeenCalled());
  const steps = record.mock.calls.map(([{ onboardingStep }]) => onboardingStep);
  expect(steps).toEqual(['LEAVE_A_REVIEW', 'RATE_APP']);
});
