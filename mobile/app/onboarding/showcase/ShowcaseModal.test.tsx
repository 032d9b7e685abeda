/*
 * Checks what the system's back button does at different points of a tour. Each case renders a
 * modal, calls the handler that it registered and compares the dispatched actions with the
 * expected one.
 */
import { takeEvery } from 'typed-redux-saga';
import { renderWithStore } from '../../components/testing';
import {
  completeOnboardingStep,
  skipShowcaseFlow,
  undoShowcaseStep,
} from '../../core/actions/onboardingActions';
import * as backButton from '../../platform/keysAndFocus/backButton';
import { PantryIntroV2Modal } from '../components/tourIntros';
import { ShowcaseModal } from './ShowcaseModal';

test.each([
  [
    'a later step leads to the step before',
    <ShowcaseModal id="EDIT_EXP_DATE" key="later" showSkip showUndo />,
    undoShowcaseStep('EDIT_EXP_DATE'),
  ],
  [
    'the first step ends the tour',
    <ShowcaseModal id="EDIT_EXP_DATE" key="first" showSkip showUndo={false} />,
    skipShowcaseFlow(),
  ],
  [
    'the offer of a tour declines it',
    <PantryIntroV2Modal key="offer" />,
    completeOnboardingStep('PANTRY_INTRO', { skipShowcase: true }),
  ],
])('the back button at %s', async (_, modal, expected) => {
  const listen = jest.spyOn(backButton, 'onBackButton');
  const actions: unknown[] = [];
  await renderWithStore(modal, function* () {
    // Records every action, so an additional one fails the test as well.
    yield* takeEvery('*', action => void actions.push(action));
  });
  // Calls the handler registered last, as the system would. Its result `true` reports the press as
  // handled.
  const isHandled = listen.mock.lastCall?.[0]();
  expect([isHandled, actions]).toEqual([true, [expected]]);
});
