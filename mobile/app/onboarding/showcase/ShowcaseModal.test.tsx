import { takeEvery } from 'typed-redux-saga';
import { renderWithStore } from '../../components/common/testing';
import { skipShowcaseFlow, undoShowcaseStep } from '../../core/actions/onboardingActions';
import * as backButton from '../../platform/backButton';
import { ShowcaseModal } from './ShowcaseModal';

test.each([
  ['a later step leads to the step before', true, undoShowcaseStep('EDIT_EXP_DATE')],
  ['the first step ends the tour', false, skipShowcaseFlow()],
])('the back button at %s', async (_, showUndo, expected) => {
  const listen = jest.spyOn(backButton, 'onBackButton');
  const actions: unknown[] = [];
  await renderWithStore(
    <ShowcaseModal id="EDIT_EXP_DATE" showSkip showUndo={showUndo} />,
    function* () {
      yield* takeEvery('*', action => void actions.push(action));
    },
  );
  const isHandled = listen.mock.lastCall?.[0]();
  expect([isHandled, actions]).toEqual([true, [expected]]);
});
