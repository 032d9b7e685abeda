import { CHANGE_LOGIN_STATE, RESET_LOGIN_STATE } from '../../actions/actionTypes';
import {
  RECEIVED_HOUSEHOLD_INVIATION,
  type receivedHouseholdInvitation,
} from '../../actions/householdInvitationActions';
import type { changeLoginState, resetLoginState } from '../../actions/sessionActions';
import { userIdIn } from '../../utils/parseJwt';

type AuthPropsState = {
  /** Decides whether the signed-in or the signed-out screens are shown. */
  loggedIn: boolean;
  /**
   * Whose data the store holds. After signing out, the last changes of this user are still being
   * sent.
   */
  userId: string | null;
  /** The household of the last invitation link. */
  invitingHouseholdId: string | null;
};

const INITIAL_STATE: AuthPropsState = {
  loggedIn: false,
  userId: null,
  invitingHouseholdId: null,
};

type Answered = ReturnType<
  typeof changeLoginState | typeof resetLoginState | typeof receivedHouseholdInvitation
>;

export function authProps(state = INITIAL_STATE, action: Answered): AuthPropsState {
  switch (action.type) {
    case CHANGE_LOGIN_STATE: {
      const { loggedIn, jwt } = action.payload;
      return { ...state, loggedIn, userId: state.userId ?? userIdIn(jwt) };
    }
    case RESET_LOGIN_STATE:
      return { ...state, loggedIn: false };
    case RECEIVED_HOUSEHOLD_INVIATION:
      return { ...state, invitingHouseholdId: action.payload };
    default:
      return state;
  }
}
