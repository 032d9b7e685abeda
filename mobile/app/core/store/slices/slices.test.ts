import type { UnknownAction } from 'redux';
import { SCREEN_CHANGED, SCREEN_CHANGED_BACK } from '../../actions/actionTypes';
import {
  closeAdditionalModal,
  closeModal,
  lockShowcaseModal,
  openAdditionalModal,
  openModal,
  openOptionsModal,
  openShowcaseModal,
} from '../../actions/modalActions';
import {
  disableSelectProductsIntroModal,
  selectProductsIntroModalVisible,
} from '../../actions/onboardingActions';
import { updatedHouseholdCoreIngredients } from '../../actions/pantryActions';
import { openProductOptionsCardSingleton } from '../../actions/productActions';
import { rootReducer } from '../rootReducer';

const stateAfter = (...actions: UnknownAction[]) =>
  actions.reduce(rootReducer, rootReducer(undefined, { type: 'START' }));

const screenChanged = (type: string, screenName: string) => ({ type, payload: { screenName } });

describe('modals', () => {
  const openOnes = (...actions: UnknownAction[]) => {
    const { modal } = stateAfter(...actions);
    return {
      main: modal.modalVisible && modal.content,
      additional: modal.additionalModals.map(({ content }) => content),
      options: modal.optionsModal.modalVisible && modal.optionsModal.content,
      tour: modal.showcaseModal.modalVisible && modal.showcaseModal.content,
      locked: modal.showcaseModal.lockVisible,
    };
  };
  const closed = { main: false, additional: [], options: false, tour: false, locked: false };
  const main = openModal({ content: 'main' });
  const first = openAdditionalModal({ id: 'a', content: 'first' });
  const again = openAdditionalModal({ id: 'a', content: 'again' });
  const nameless = openAdditionalModal({ content: 'nameless' });
  const options = openOptionsModal({ content: 'options' });
  const tour = openShowcaseModal({ content: 'tour' });
  const lock = lockShowcaseModal();

  test.each([
    [
      'one id closes all that carry it',
      [main, first, again, nameless, closeAdditionalModal('a')],
      { main: 'main', additional: ['nameless'] },
    ],
    [
      'without an id all additional ones close',
      [main, first, nameless, closeAdditionalModal()],
      { main: 'main' },
    ],
    [
      'with none open the main one closes, the tour stays',
      [main, tour, lock, closeAdditionalModal()],
      { tour: 'tour', locked: true },
    ],
    [
      'closing the main one closes all but the tour',
      [tour, options, tour, first, closeModal()],
      { tour: 'tour' },
    ],
    [
      'the options sheet takes the place of everything',
      [main, first, tour, lock, options],
      { options: 'options' },
    ],
    [
      'the main modal replaces the options sheet only',
      [first, options, first, main],
      { main: 'main', additional: ['first'] },
    ],
  ])('%s', (_, actions, open) => {
    expect(openOnes(...actions)).toEqual({ ...closed, ...open });
  });
});

test('a product card closes when another screen opens, but not when the user goes back', () => {
  const card = openProductOptionsCardSingleton({ options: { color: 'green' } });
  const cardsAfter = (type: string) =>
    stateAfter(card, screenChanged(type, 'ProductContainer')).productOptionsCards.visibleOptions;
  expect(cardsAfter(SCREEN_CHANGED)).toEqual({});
  expect(cardsAfter(SCREEN_CHANGED_BACK)).toEqual({
    singleton: { id: 'singleton', color: 'green' },
  });
});

test('a disabled intro stays disabled', () => {
  const { onboardingProps } = stateAfter(
    disableSelectProductsIntroModal(true),
    selectProductsIntroModalVisible(true),
  );
  expect(onboardingProps.selectProductsIntroModalVisible).toBe(false);
});

test('an invalid answer keeps the known core ingredients, and an empty one removes them', () => {
  const answer = (...edges: object[]) =>
    updatedHouseholdCoreIngredients({ householdPurchasesForAllCoreIngredients: { edges } });
  const milk = { node: { ingredient: { id: 'milk' } } };
  const known = stateAfter(answer(milk)).household;
  expect(known.householdCoreIngredientsById).toEqual({ milk });

  const next = (action: UnknownAction) => rootReducer(stateAfter(answer(milk)), action).household;
  expect(next(answer({ node: {} })).householdCoreIngredientsById).toEqual({ milk });
  expect(next(updatedHouseholdCoreIngredients({})).householdCoreIngredientsById).toEqual({ milk });
  expect(next(answer()).householdCoreIngredientsById).toEqual({});
});
