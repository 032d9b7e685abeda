/*
 * Runs whole tours against a store with fake timers and checks which step is visible, which sheets
 * were opened and whether the screen is locked. Targets are registered by hand instead of being
 * drawn, and a test registers an id again to change its place or give it a measurement. Dispatched
 * actions stand for the user's taps, and time must then be advanced, because the tour waits
 * between steps.
 */
import { act } from 'react';
import { setPurchasesListRef } from '../../components/lists/ListScrollRegistry';
import { LOGOUT, SCREEN_CHANGED } from '../../core/actions/actionTypes';
import { openOptionsModal } from '../../core/actions/modalActions';
import {
  completeShowcaseStep,
  skipShowcaseFlow,
  startShowcaseFlow,
  undoShowcaseStep,
} from '../../core/actions/onboardingActions';
import { addShowcaseItem, resetShowcase } from '../../core/onboarding/showcase';
import type { TourTargetId } from '../../core/onboarding/tourNames';
import { openSheet } from '../../core/sheets';
import { startFlow } from '../../core/store/testing';
import { screen } from '../../platform/screen/screen';
import { rootShowcase } from '../flows/showcaseFlows';

jest.useFakeTimers();

const sheets: string[] = [];
const frame = { itemX: 10, itemY: 10, itemW: 10, itemH: 10 };
/**
 * Registers a target that records its opening. It has no closing function of its own, so the tour
 * closes its sheet with `closeModal`.
 */
const opener = (id: TourTargetId) =>
  addShowcaseItem({
    ...frame,
    id,
    onInteract: () => {
      sheets.push(id);
      openSheet(id);
    },
  });

/**
 * In the order of the tour, because a test takes the first two to get an empty pantry. The
 * reminder step is absent, since it is a sheet and needs no target.
 */
const PANTRY: TourTargetId[] = [
  'ADD_PURCHASES_FAB',
  'SCAN_PRODUCT_BARCODE',
  'PURCHASE_ITEM',
  'EDIT_EXP_DATE',
  'REMOVE_PURCHASE',
];

/**
 * The asynchronous variant also lets promises settle between timers, which the measurements need.
 */
const pass = (milliseconds: number) =>
  act(async () => void (await jest.advanceTimersByTimeAsync(milliseconds)));

async function start(targets: TourTargetId[]) {
  // The registered targets and `sheets` outlive a test, so both are emptied first.
  resetShowcase();
  sheets.length = 0;
  for (const id of targets) opener(id);
  const store = startFlow(rootShowcase);
  store.dispatch(startShowcaseFlow('SHOWCASE_PANTRY_FLOW_SETTINGS'));
  await pass(1000);
  const tour = () => store.getState().modal.showcaseModal;
  const step = () => (tour().content as { props: { id: string } } | undefined)?.props.id;
  const answer = async (action: { type: string }) => {
    store.dispatch(action);
    // Enough for the longest change between two found steps: closing one sheet and opening another
    // takes 2 × 800 ms.
    await pass(2000);
  };
  return { ...store, tour, step, answer };
}

test('a tour can go forwards and back, and opens the screen of each step', async () => {
  const { step, answer, tour, dispatch } = await start(PANTRY);
  expect(step()).toBe('ADD_PURCHASES_FAB');
  dispatch(completeShowcaseStep('ADD_PURCHASES_FAB'));
  await pass(500);
  // A second tap must not press a row of the sheet that opens.
  expect(tour()).toMatchObject({ modalVisible: false, lockVisible: true });
  await pass(1500);
  expect([step(), sheets]).toEqual(['SCAN_PRODUCT_BARCODE', ['ADD_PURCHASES_FAB']]);
  await answer(completeShowcaseStep('SCAN_PRODUCT_BARCODE'));
  expect(step()).toBe('PURCHASE_ITEM');
  // The barcode lies in a sheet that was closed for the product's step, so going back has to open
  // it again.
  await answer(undoShowcaseStep('PURCHASE_ITEM'));
  expect([step(), sheets.at(-1)]).toEqual(['SCAN_PRODUCT_BARCODE', 'ADD_PURCHASES_FAB']);
});

test('the spotlight waits for a target that is still moving', async () => {
  const { tour, answer } = await start(PANTRY);
  const places = [400, 250, 90];
  const item = { ...frame, id: 'SCAN_PRODUCT_BARCODE' as const };
  // Gives 400, 250 and then 90 for good. The tour accepts the fourth measurement, the first that
  // differs from its predecessor by less than one point.
  const measure = async () => ({ ...item, itemY: places.length > 1 ? places.shift() : places[0] });
  addShowcaseItem({ ...item, measure: measure as never });
  await answer(completeShowcaseStep('ADD_PURCHASES_FAB'));
  expect(tour().content).toMatchObject({ props: { id: item.id, itemY: 90 } });
});

test('when the phone is turned, the step points at the element’s new place', async () => {
  const turned = jest.spyOn(screen, 'onWindowChange');
  const { tour } = await start(PANTRY);
  addShowcaseItem({ ...frame, id: 'ADD_PURCHASES_FAB', itemY: 90 });
  // Reports a change of the window to the current step, which is then searched for and shown
  // again.
  turned.mock.lastCall?.[0]();
  await pass(1000);
  expect(tour().content).toMatchObject({ props: { id: 'ADD_PURCHASES_FAB', itemY: 90 } });
});

test('in an empty pantry the tour leaves out the steps about a product', async () => {
  const { answer, getState, tour } = await start(PANTRY.slice(0, 2));
  await answer(completeShowcaseStep('ADD_PURCHASES_FAB'));
  await answer(completeShowcaseStep('SCAN_PRODUCT_BARCODE'));
  // Closing the sheet takes 800 ms, the vain search for a product 2000 and the pause before the
  // next step 300. The two steps that depend on the product are passed over without a search.
  await pass(5000);
  // The next step is a sheet, so the lock must not cover it.
  expect(getState().modal.optionsModal.modalVisible).toBe(true);
  expect(tour().lockVisible).toBe(false);
});

test('in a low window the tour leaves out what lies below the edge', async () => {
  const { answer, step } = await start(PANTRY);
  // This step can't scroll, so a target below the window counts as missing.
  addShowcaseItem({ ...frame, id: 'SCAN_PRODUCT_BARCODE', itemY: 5000 });
  await answer(completeShowcaseStep('ADD_PURCHASES_FAB'));
  expect(step()).toBe('PURCHASE_ITEM');
});

test.each([
  ['skipping', skipShowcaseFlow()],
  ['signing out', { type: LOGOUT }],
  ['a sheet that opens by itself', openOptionsModal({ content: 'Did you cook this?' })],
])('%s ends the tour and frees the screen', async (_, end) => {
  const { answer, tour, dispatch } = await start(PANTRY);
  await answer(end);
  expect(tour()).toMatchObject({ modalVisible: false, lockVisible: false });
  // A new tour must be able to start at once, which shows that the flow still listens after the
  // old one has ended.
  dispatch(startShowcaseFlow('SHOWCASE_PANTRY_FLOW_SETTINGS'));
  expect(tour().lockVisible).toBe(true);
});

test('a step scrolls to food that lies below the screen, and the tour ends with its screen', async () => {
  const { tour, answer, dispatch } = await start(PANTRY);
  let itemY = 5000;
  const item = { ...frame, id: 'PURCHASE_ITEM' as const };
  addShowcaseItem({ ...item, measure: async () => ({ ...item, itemY }) });
  // Scrolling moves the food up by the same distance. From offset 0, the tour scrolls by 5000
  // minus half the window's height, which brings the food to the middle.
  setPurchasesListRef({ scrollToOffset: ({ offset }) => (itemY -= offset) });
  await answer(completeShowcaseStep('ADD_PURCHASES_FAB'));
  await answer(completeShowcaseStep('SCAN_PRODUCT_BARCODE'));
  expect(tour().content).toMatchObject({ props: { id: item.id, itemY } });
  // Without this, the comparison above would also pass if nothing had scrolled.
  expect(itemY).toBeLessThan(1000);

  dispatch({ type: SCREEN_CHANGED, payload: { screenName: 'RecipeContainer' } });
  expect(tour()).toMatchObject({ modalVisible: false, lockVisible: false });
});
