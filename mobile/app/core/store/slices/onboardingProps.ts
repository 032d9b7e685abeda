import {
  DISABLE_SELECT_PRODUCTS_INTRO_MODAL,
  type disableSelectProductsIntroModal,
  PLAN_INTRO_GET_STARTED_MODAL_VISIBLE,
  type planIntroGetStartedModalVisible,
  SELECT_PRODUCTS_INTRO_MODAL_VISIBLE,
  type selectProductsIntroModalVisible,
} from '../../actions/onboardingActions';

type OnboardingPropsState = {
  selectProductsIntroModalVisible: boolean;
  selectProductsIntroModalDisabled: boolean;
  planIntroGetStartedModalVisible?: boolean;
};

const INITIAL_STATE: OnboardingPropsState = {
  selectProductsIntroModalVisible: false,
  selectProductsIntroModalDisabled: false,
};

type Answered = ReturnType<
  | typeof selectProductsIntroModalVisible
  | typeof disableSelectProductsIntroModal
  | typeof planIntroGetStartedModalVisible
>;

export function onboardingProps(state = INITIAL_STATE, action: Answered): OnboardingPropsState {
  switch (action.type) {
    case SELECT_PRODUCTS_INTRO_MODAL_VISIBLE:
      return state.selectProductsIntroModalDisabled
        ? state
        : { ...state, selectProductsIntroModalVisible: action.payload };
    case DISABLE_SELECT_PRODUCTS_INTRO_MODAL:
      return { ...state, selectProductsIntroModalDisabled: action.payload };
    case PLAN_INTRO_GET_STARTED_MODAL_VISIBLE:
      return { ...state, planIntroGetStartedModalVisible: action.payload };
    default:
      return state;
  }
}
