/*
 * Tests entering an invite code, joining a household, and leaving it or removing its members. Each
 * screen is rendered on its own, with route parameters set by hand and the mutations and queries
 * mocked. `knowRosa` sets which household the signed-in user belongs to, and it runs before the
 * render, because the screens decide by it whether a code or a household is the user's own and who
 * may remove whom. The outcome is read from shared spies for alerts, toasts and tab navigation,
 * whose calls are cleared before each test.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Animated } from 'react-native';
import { ModalOptions } from '../../components/sheets/ModalOptions';
import { renderWithStore, screenWith } from '../../components/testing';
import { answerTo, OFFLINE } from '../../core/data/testing';
import * as navigationService from '../../core/navigation/navigationService';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { knowRosa, rosa, rosasHousehold } from '../../core/user/testing';
import { USER_QUERY } from '../../core/user/userCatalog';
import * as alerts from '../../platform/controls/alert';
import {
  ADD_USER_TO_HOUSEHOLD_MUTATION,
  CHECK_HOUSEHOLD_INVITE_CODE_MUTATION,
  HOUSEHOLD_QUERY,
  REMOVE_USER_FROM_HOUSEHOLD_MUTATION,
} from '../catalog/householdCatalog';
import HouseholdInviteCodeContainer from './HouseholdInviteCodeContainer';
import HouseholdListContainer from './HouseholdListContainer';
import JoinHouseholdContainer from './JoinHouseholdContainer';

/**
 * Resolves at once, so code that awaits the alert goes on without a press.
 */
const alert = jest.spyOn(alerts, 'alert').mockResolvedValue('OK');
const showToast = jest.spyOn(ToastService, 'showToast').mockReturnValue();
// Redirects to the spy made one line above, so the tests needn't know which of the two functions a
// screen calls.
jest.spyOn(ToastService, 'showToastInModal').mockImplementation(ToastService.showToast);
const showNetworkErrorToast = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();
const navToTabs = jest.spyOn(navigationService, 'navToTabs').mockReturnValue();

beforeEach(() => jest.clearAllMocks());

/**
 * Used as an answer in the joining table: the mocked mutation awaits it, so the mutation itself
 * rejects.
 */
const offline = async () => {
  throw new Error('Network request failed');
};

/**
 * Wrapped in `node`, as an edge of the household's `users`. Without a last name, the labels on the
 * screen use the first name alone, as in 'Remove Sam'.
 */
const member = (id: string, firstName: string, lastName: string | null = null) => ({
  node: { id, firstName, lastName, profilePictureUrl: null, profilePictureThumbUrl: null },
});

describe('the invite code', () => {
  const check = answerTo(CHECK_HOUSEHOLD_INVITE_CODE_MUTATION);

  async function enter(code: string) {
    const props = {
      navigation: { navigate: jest.fn() },
      route: { params: { onboarding: true } },
    };
    await renderWithStore(screenWith(HouseholdInviteCodeContainer, props));
    await fireEvent.changeText(screen.getByLabelText('INVITE CODE'), code);
    await fireEvent.press(screen.getByText('Submit'));
    await act(settled);
    return props.navigation;
  }

  test('is sent trimmed and leads to the household, with what the form was opened with', async () => {
    check.mockResolvedValueOnce({
      checkHouseholdInviteCodeMutation: { ok: true, household: { id: '7' } },
    });
    // The blanks around the code are there to be trimmed. `onboarding` comes from the route
    // parameters in `enter` and must reach the next screen unchanged.
    const navigation = await enter(' LIND0001 ');
    expect(check).toHaveBeenCalledWith({ inviteCode: 'LIND0001' });
    expect(navigation.navigate).toHaveBeenCalledWith('JoinHouseholdContainer', {
      household: expect.objectContaining({ id: '7' }),
      onboarding: true,
    });
  });

  test.each([
    ['unknown', { ok: false }, 'THE CODE ENTERED DOES NOT MATCH A HOUSEHOLD'],
    [
      'of the own household',
      { ok: true, household: { id: '9' } },
      'YOU ALREADY BELONG TO THAT HOUSEHOLD',
    ],
  ])('that is %s is marked until the next letter', async (_, answer, problem) => {
    // The id '9' is the one the second row's answer returns, which makes that code the user's own.
    // The first row's answer has no household to compare.
    knowRosa({ household: { ...rosasHousehold, id: '9' } });
    check.mockResolvedValueOnce({ checkHouseholdInviteCodeMutation: answer });
    await enter('nope');
    expect(await screen.findByText(problem)).toBeOnTheScreen();
    // Going from 'nope' to 'nop' must clear the problem without another press on Submit.
    await fireEvent.changeText(screen.getByLabelText('INVITE CODE'), 'nop');
    expect(screen.queryByText(problem)).toBeNull();
  });

  test('of blanks is not sent; one that could not be sent stays', async () => {
    // This rejection is permanent, unlike the single answers above, and clearing the mocks doesn't
    // remove it. A test added after this one has to set its own answer.
    check.mockRejectedValue(OFFLINE);
    await enter('  ');
    expect(check).not.toHaveBeenCalled();
    // Continues on the screen that `enter` rendered, so the same form first holds back the blanks
    // and then tries to send a real code.
    await fireEvent.changeText(screen.getByLabelText('INVITE CODE'), 'LIND0001');
    await fireEvent.press(screen.getByText('Submit'));
    await waitFor(() =>
      expect(alert).toHaveBeenCalledWith('Code verification failed. Please try again.'),
    );
    expect(screen.getByDisplayValue('LIND0001')).toBeOnTheScreen();
  });
});

// The answers are functions so that one of them can throw. The last two columns are the expected
// toast and the number of calls of `navToTabs`.
test.each([
  ['done', async () => ({ household: { id: '8' } }), 'You successfully joined a new household!', 1],
  ['refused', async () => ({ message: 'It no longer exists' }), 'It no longer exists', 0],
  ['not sent', offline, undefined, 0],
])('joining that was %s', async (_, answer, toast, tabs) => {
  answerTo(ADD_USER_TO_HOUSEHOLD_MUTATION).mockImplementation(async () => ({
    addUserToHouseholdMutation: await answer(),
  }));
  answerTo(USER_QUERY);
  answerTo(HOUSEHOLD_QUERY, {
    household: {
      id: '8',
      admin: { lastName: 'Okoro' },
      users: { edges: [{ node: { id: '2', firstName: 'Grace' } }] },
    },
  });
  const props = { route: { params: { household: { id: '8' } } } };
  await renderWithStore(screenWith(JoinHouseholdContainer, props));
  // The title is made from the admin's last name, so finding it also shows that the household
  // query has been answered before the button is pressed.
  await screen.findByText('Joining The Okoro Household');
  await fireEvent.press(screen.getByText('Join this household'));
  // Success and refusal end in one spy and a lost connection in the other, so the sum reaches 1 in
  // each row, whichever way it ends.
  await waitFor(() =>
    expect(showToast.mock.calls.length + showNetworkErrorToast.mock.calls.length).toBe(1),
  );
  if (toast) expect(showToast).toHaveBeenCalledWith(toast);
  expect(navToTabs).toHaveBeenCalledTimes(tabs);
});

test('who has joined on another device meanwhile isn’t told that they have joined again', async () => {
  const join = answerTo(ADD_USER_TO_HOUSEHOLD_MUTATION);
  const { admin, users } = rosasHousehold;
  // The household on the screen and the user's own share one id. The press must then lead to the
  // profile without sending the mutation.
  answerTo(HOUSEHOLD_QUERY, { household: { id: rosasHousehold.id, admin, users } });
  knowRosa({ household: rosasHousehold });
  const props = { route: { params: { household: { id: rosasHousehold.id } } } };
  await renderWithStore(screenWith(JoinHouseholdContainer, props));
  await fireEvent.press(await screen.findByText('Join this household'));
  expect(showToast).toHaveBeenCalledWith('You already belong to that household.');
  expect(navToTabs).toHaveBeenCalledWith('Profile');
  expect(join).not.toHaveBeenCalled();
});

describe('the members', () => {
  const sam = member('2', 'Sam');

  // `admin` is an id: Rosa's makes the signed-in user the admin, Sam's makes her an ordinary
  // member.
  async function openMembers(admin: string, users = [member(rosa.id, 'Rosa'), sam]) {
    const household = {
      ...rosasHousehold,
      admin: { id: admin, firstName: null, lastName: null },
      users: { edges: users },
    };
    knowRosa({ household });
    // `ModalOptions` stands beside the list so that the questions opened from it can be rendered.
    // Its zoom stub calls `whenDone` at once, so no test waits for an animation.
    await renderWithStore(
      <>
        {screenWith(HouseholdListContainer, {})}
        <ModalOptions
          modalAnimatedValue={new Animated.Value(0)}
          zoomInBackground={whenDone => whenDone?.()}
          zoomOutBackground={() => {}}
        />
      </>,
    );
  }

  // Where `users` is `undefined`, the default of Rosa and Sam applies: 2 controls for the admin, 0
  // for anybody else.
  test.each([
    ['the admin can remove everyone', rosa.id, undefined, 2],
    ['another member nobody', sam.node.id, undefined, 0],
    ['an admin who lives alone nobody', rosa.id, [member(rosa.id, 'Rosa')], 0],
  ])('%s', async (_, admin, users, controls) => {
    await openMembers(admin, users);
    expect(screen.queryAllByLabelText(/^Remove /)).toHaveLength(controls);
  });

  test.each([
    ['whoever leaves others isn’t told of a loss', undefined, 0],
    ['whoever begins anew alone knows before what is deleted', [member(rosa.id, 'Rosa')], 1],
  ])('%s', async (_, users, warnings) => {
    // Rosa is the admin in both rows, so the warning depends only on whether somebody stays
    // behind.
    await openMembers(rosa.id, users);
    await fireEvent.press(screen.getByText('Leave Household'));
    expect(screen.queryAllByText(/plans are deleted/)).toHaveLength(warnings);
  });

  test('of two people with the same first name, the admin removes the right one', async () => {
    const remove = answerTo(REMOVE_USER_FROM_HOUSEHOLD_MUTATION, {
      removeUserFromHousehold: { household: { id: '7' } },
    });
    answerTo(USER_QUERY);
    await openMembers(rosa.id, [member('2', 'Sam', 'Lind'), member('3', 'Sam', 'Okoro')]);
    await fireEvent.press(screen.getByLabelText('Remove Sam Okoro'));
    // `getByText` throws if nothing matches, so this line is a check even without `expect`.
    screen.getByText('Remove Sam Okoro from your household?');
    await fireEvent.press(screen.getByText('Yes, good bye Sam'));
    await waitFor(() =>
      expect(showToast).toHaveBeenCalledWith('Sam Okoro was removed from your household.'),
    );
    // The button says only 'Sam', which fits both members; the id '3' is what proves that the
    // right one was chosen.
    expect(remove).toHaveBeenCalledWith({ userId: '3' });
  });

  test('a removal that failed is told', async () => {
    // `mockRejectedValue` returns the mock itself, so `remove` can still be asked for its calls.
    const remove = answerTo(REMOVE_USER_FROM_HOUSEHOLD_MUTATION).mockRejectedValue(OFFLINE);
    await openMembers(rosa.id);
    await fireEvent.press(screen.getByLabelText('Remove Sam'));
    await fireEvent.press(screen.getByText('Yes, good bye Sam'));
    await waitFor(() => expect(showNetworkErrorToast).toHaveBeenCalled());
    expect(remove).toHaveBeenCalledWith({ userId: '2' });
    // The question closes even though the removal failed; the toast alone tells of the failure.
    expect(screen.queryByText('Yes, good bye Sam')).toBeNull();
  });
});
