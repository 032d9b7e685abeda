import { act, fireEvent, screen } from '@testing-library/react-native';
import { ModalGeneric } from '../../components/sheets/ModalGeneric';
import { renderSheet, renderWithStore, SheetHost } from '../../components/testing';
import { closeOneModal } from '../../core/actions/modalActions';
import { client } from '../../core/data/client';
import { answerTo, OFFLINE } from '../../core/data/testing';
import { NavigationService } from '../../core/navigation/navigationService';
import { openSheet } from '../../core/sheets';
import { topModal } from '../../core/store/slices/modal';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { PlanCategoryRow } from '../../planEditing/components/PlanCategoryRow';
import {
  ADD_COLLECTION_ITEM_TO_PLAN_MUTATION,
  DELETE_ITEM_FROM_PLAN_MUTATION,
} from '../../plans/catalog/planMutations';
import {
  AVAILABLE_PLANS_QUERY,
  PLAN_CATEGORIES_QUERY,
  PLAN_QUERY,
} from '../../plans/catalog/plansCatalog';
import { templateOpened, viewingPlan } from '../../plans/planState';
import * as dialogs from '../../platform/controls/alert';
import { PRODUCT_QUERY } from '../../products/catalog/productsCatalog';
import { RECIPE_QUERY } from '../../recipes/catalog/recipesCatalog';
import { AddToPlanModal } from './AddToPlanModal';
import { PlanOptionsModal } from './PlanOptionsModal';

const plans = [
  { id: '9', currentState: 'FOLLOWING', numberOfDays: 7, planningToStartAt: '2031-03-03' },
  { id: '10', currentState: 'NEXT', numberOfDays: 7, planningToStartAt: '2031-03-10' },
  { id: '11', currentState: 'TEMPLATE', isTemplatePlan: true, numberOfDays: 7, name: 'Soups' },
] as const;
const edgesOf = <Node,>(nodes: readonly Node[]) => ({ edges: nodes.map(node => ({ node })) });

const available = answerTo(AVAILABLE_PLANS_QUERY, { availablePlans: edgesOf(plans) });
const readCategories = answerTo(PLAN_CATEGORIES_QUERY, {
  planCategories: edgesOf([
    { id: '1', name: 'Breakfast' },
    { id: '4', name: 'Snacks' },
  ]),
});
answerTo(PRODUCT_QUERY, {
  product: { id: '42', category: { defaultPlanCategory: { id: '4', name: 'snacks' } } },
});
const readPlan = answerTo(PLAN_QUERY, { plan: plans[0] });
const add = answerTo(ADD_COLLECTION_ITEM_TO_PLAN_MUTATION);

let navigated: () => void;

function openTab(tab: string) {
  const tabs = { routes: [{ key: `${tab}-1`, name: tab }] };
  const state = { routes: [{ key: 'tabs-1', name: 'TabNavWithPlan', state: tabs }] };
  const addListener = (_: string, listener: () => void) => {
    navigated = listener;
  };
  NavigationService.setNavigator({ getRootState: () => state, addListener } as never);
}

test.each([
  ['known from its tab', undefined, 'CURRENT PLAN'],
  ['a template on screen', plans[2], 'Soups'],
])('without a connection, the plan that is chosen is %s', async (_, template, name) => {
  openTab('Plan');
  await client.query({ query: PLAN_QUERY });
  const store = await renderWithStore(<SheetHost />);
  if (template) {
    readPlan.mockResolvedValueOnce({ plan: template });
    await client.query({ query: PLAN_QUERY, variables: { id: template.id } });
    store.dispatch(templateOpened(template.id));
  }
  available.mockRejectedValueOnce(OFFLINE);
  await act(async () => void openSheet(<AddToPlanModal recipe={{ id: '5' }} />));
  await act(settled);
  expect(screen.getByText(name)).toBeTruthy();
});

test.each([
  ['stored', { success: true }, 'showToast', 'The product was added to your plan'],
  ['refused', { success: false, message: 'No room' }, 'showToastInModal', 'No room'],
] as const)('a product that is %s', async (_, answer, toast, words) => {
  const told = jest.spyOn(ToastService, toast).mockReturnValue();
  add.mockResolvedValueOnce({ addCollectionItemToPlan: answer });
  await renderWithStore(<AddToPlanModal product={{ id: '42', productName: 'Nuts' }} />);
  await screen.findByText('SNACKS');
  await fireEvent.press(screen.getByLabelText('More'));
  await fireEvent.press(screen.getAllByRole('checkbox')[2]);
  await fireEvent.press(screen.getByText('Add Product To Plan'));
  await act(settled);

  expect(add).toHaveBeenLastCalledWith({
    planId: '9',
    productId: '42',
    quantity: 2,
    planCategoryId: '4',
    scheduledDays: [2],
  });
  expect(told).toHaveBeenCalledWith(words);
});

test('a recipe can be added before everything about it is known', async () => {
  answerTo(RECIPE_QUERY).mockReturnValue(new Promise(() => {}));
  await renderWithStore(<AddToPlanModal recipe={{ id: '3' }} />);
  await screen.findByText('CURRENT PLAN');
  // The number of servings isn't known, so it can't be changed.
  expect(screen.queryByLabelText('More')).toBeNull();
  await fireEvent.press(screen.getByText('Add Recipe To Plan'));
  await act(settled);
  expect(add).toHaveBeenLastCalledWith({
    planId: '9',
    recipeId: '3',
    recipeIngredientIdsToAdd: [],
    scaleFactor: 1,
    scheduledDays: [],
  });
});

test('a recipe from a list is shown with its servings and course at once', async () => {
  answerTo(RECIPE_QUERY).mockReturnValue(new Promise(() => {}));
  const classifiedCourse = { defaultPlanCategory: { name: 'Snacks' } };
  await renderWithStore(<AddToPlanModal recipe={{ id: '4', servings: 6, classifiedCourse }} />);
  await screen.findByText('SNACKS');
  expect(screen.getByText('6')).toBeTruthy();
});

test.each([
  ['on the plan’s tab into the plan that is on screen', 'Plan', [], '10'],
  ['or into a template above it, even if a housemate changes that plan', 'Plan', ['11'], '11'],
  ['elsewhere into the plan that the household follows', 'Cook', [], '9'],
])('%s', async (_, tab, templates, planId) => {
  openTab(tab);
  add.mockResolvedValueOnce({ addCollectionItemToPlan: { success: true } });
  const store = await renderWithStore(<SheetHost />);
  for (const id of templates) store.dispatch(templateOpened(id));
  store.dispatch(viewingPlan(plans[1] as never));
  await act(
    async () => void openSheet(<AddToPlanModal product={{ id: '42', productName: 'Nuts' }} />),
  );
  await fireEvent.press(await screen.findByText('Add Product To Plan'));
  await act(settled);
  expect(add).toHaveBeenLastCalledWith(expect.objectContaining({ planId }));
});

test('the menu of the plan’s tab doesn’t empty a template that is open in another tab', async () => {
  const remove = answerTo(DELETE_ITEM_FROM_PLAN_MUTATION, {
    deleteItemFromPlan: { success: true },
  });
  const menu = { onStartNextPlan: jest.fn(), onAddNewItem: jest.fn(), onEditPlan: jest.fn() };
  const store = await renderWithStore(<SheetHost />);
  store.dispatch(viewingPlan(plans[1] as never));
  store.dispatch(templateOpened('11'));
  await act(async () => void openSheet(<PlanOptionsModal {...menu} />));
  await fireEvent.press(await screen.findByText('Delete All Items'));
  await act(settled);
  expect(remove).toHaveBeenLastCalledWith(expect.objectContaining({ planId: '10' }));
});

test('the menu of the plan’s tab stays open when the plan arrives', async () => {
  const menu = { onStartNextPlan: jest.fn(), onAddNewItem: jest.fn(), onEditPlan: jest.fn() };
  const store = await renderWithStore(<SheetHost />);
  await act(async () => void openSheet(<PlanOptionsModal {...menu} />));
  expect(screen.queryByText('Delete All Items')).toBeNull();
  await act(async () => void store.dispatch(viewingPlan(plans[0] as never)));
  screen.getByText('Delete All Items');
});

test('a template has no first day to choose when its days are edited', async () => {
  openTab('Plan');
  const open = jest.spyOn(NavigationService, 'navigate').mockReset();
  const store = await renderWithStore(<SheetHost />);
  store.dispatch(templateOpened('11'));
  await act(async () => void openSheet(<AddToPlanModal note="Buns" />));
  await fireEvent.press(await screen.findByText('EDIT'));
  expect(open.mock.calls).toMatchObject([
    ['EditPlanMetaContainer', { plan: { id: '11' }, openStartDate: false }],
  ]);
});

test('days that were chosen for one plan aren’t used for the one that a housemate starts', async () => {
  add.mockResolvedValueOnce({ addCollectionItemToPlan: { success: true } });
  await renderWithStore(<AddToPlanModal product={{ id: '42', productName: 'Nuts' }} />);
  await screen.findByText('MAR 5');
  await fireEvent.press(screen.getAllByRole('checkbox')[2]);
  available.mockResolvedValueOnce({
    availablePlans: edgesOf([{ ...plans[1], currentState: 'FOLLOWING' }]),
  });
  await act(() => client.refetchQueries({ include: [AVAILABLE_PLANS_QUERY] }));
  await fireEvent.press(screen.getByText('Add Product To Plan'));
  await act(settled);
  expect(add).toHaveBeenLastCalledWith(
    expect.objectContaining({ planId: '10', scheduledDays: [] }),
  );
});

test('a note isn’t lost when its editing is cancelled, or the plan’s days are edited', async () => {
  openTab('Plan');
  jest.spyOn(NavigationService, 'navigate').mockReturnValue();
  const store = await renderWithStore(<SheetHost />);
  await act(async () => void openSheet(<AddToPlanModal note="Buns" />));
  await fireEvent.press(await screen.findByText('Buns'));
  const editor = topModal(store.getState());
  await act(async () => void store.dispatch(closeOneModal(editor)));
  expect(screen.getByText('Buns')).toBeTruthy();

  await fireEvent.press(screen.getByText('EDIT'));
  expect(screen.queryByText('Buns')).toBeNull();
  await act(async () => navigated());
  expect(await screen.findByText('Buns')).toBeTruthy();
});

test.each([
  ['“Go back”', () => screen.getByText('Go back')],
  ['a tap outside', () => screen.getByTestId('outside')],
])('%s asks before it discards a note', async (_, leave) => {
  const ask = jest.spyOn(dialogs, 'alert').mockReset().mockResolvedValue('Keep writing');
  const store = await renderSheet(<AddToPlanModal note="Buns" />);
  await screen.findByText('Buns');
  await fireEvent.press(leave());
  expect(ask).toHaveBeenCalledTimes(1);
  expect(store.getState().modal.optionsModal.modalVisible).toBe(true);
});

test('what was chosen is still there after the plan’s days were edited', async () => {
  openTab('Plan');
  jest.spyOn(NavigationService, 'navigate').mockReturnValue();
  add.mockResolvedValueOnce({ addCollectionItemToPlan: { success: true } });
  await renderWithStore(<SheetHost />);
  await act(
    async () => void openSheet(<AddToPlanModal product={{ id: '42', productName: 'Nuts' }} />),
  );
  await fireEvent.press(await screen.findByLabelText('More'));
  await fireEvent.press((await screen.findAllByRole('checkbox'))[2]);
  await fireEvent.press(screen.getByText('EDIT'));
  await act(async () => navigated());
  await fireEvent.press(await screen.findByText('Add Product To Plan'));
  await act(settled);
  expect(add).toHaveBeenLastCalledWith(
    expect.objectContaining({ quantity: 2, scheduledDays: [2] }),
  );
});

test('the categories are offered as soon as they are known', async () => {
  await client.clearStore();
  const { promise: areKnown, resolve: answer } = Promise.withResolvers<void>();
  readCategories.mockImplementationOnce(async () => {
    await areKnown;
    return { planCategories: edgesOf([{ id: '4', name: 'Snacks' }]) };
  });
  const choose = jest.fn();
  await renderWithStore(
    <>
      <PlanCategoryRow onChoose={choose} />
      <ModalGeneric />
    </>,
  );
  await fireEvent.press(screen.getByText('SELECT CATEGORY'));
  await act(async () => answer());
  await fireEvent.press(await screen.findByText('SNACKS'));
  expect(choose.mock.calls[0][0]).toMatchObject({ id: '4' });
});
