import { act, fireEvent, screen } from '@testing-library/react-native';
import { put, takeEvery } from 'typed-redux-saga';
import { renderSheet } from '../../components/testing';
import { settledChange } from '../../core/data/inside/changes/unsentChanges';
import { answerTo } from '../../core/data/testing';
import { allUnsent } from '../../core/data/unsent';
import { settled } from '../../core/store/testing';
import { PURCHASE_BY_PRODUCT_ID_QUERY } from '../../pantry/catalog/purchasesCatalog';
import type { PlanItemNode } from '../../plans/catalog/planFields';
import { PLAN_CATEGORIES_QUERY, PLAN_QUERY } from '../../plans/catalog/plansCatalog';
import { UPDATE_PLAN_ITEM, type updatePlanItem } from '../../plans/planActions';
import { planItem, planWith } from '../../plans/testing';
import { EditPlanCategoryItemModal } from './EditPlanCategoryItemModal';

test('the sheet of an item that was opened before it was saved changes the saved one', async () => {
  const changes: ReturnType<typeof updatePlanItem>['payload'][] = [];
  const opened = planItem({ id: 'new 1', note: 'Soup' });
  answerTo(PLAN_QUERY, { plan: planWith({}, planItem({ id: '7', note: 'Soup' })) });
  answerTo(PLAN_CATEGORIES_QUERY);
  const sheet = <EditPlanCategoryItemModal item={opened} plan={planWith({}, opened)} />;
  await renderSheet(sheet, function* () {
    yield* put(settledChange('key', { 'new 1': '7' }));
    yield* takeEvery(UPDATE_PLAN_ITEM, ({ payload }: ReturnType<typeof updatePlanItem>) => {
      changes.push(payload);
    });
  });
  await fireEvent.press(screen.getByText('Edit Note'));
  await fireEvent.changeText(screen.getByDisplayValue('Soup'), 'Soup, and bread for six');
  await fireEvent.press(screen.getByText('Save'));
  await act(settled);
  expect(changes).toEqual([{ planItemId: '7', planId: '9', note: 'Soup, and bread for six' }]);
  expect(screen.queryByText('Save')).toBeNull();
});

test('a piece that is eaten before the pantry has answered is taken from there too', async () => {
  const changes: ReturnType<typeof updatePlanItem>['payload'][] = [];
  const yogurt = { id: '4', productName: 'Yogurt' } as PlanItemNode['product'];
  const planned = planItem({ id: '8', product: yogurt, quantity: 2, status: 'IN_PANTRY' });
  const plan = planWith({ id: '10' }, planned);
  answerTo(PLAN_QUERY, { plan });
  answerTo(PLAN_CATEGORIES_QUERY);
  let answer = () => {};
  const asked = new Promise<void>(resolve => {
    answer = resolve;
  });
  answerTo(PURCHASE_BY_PRODUCT_ID_QUERY).mockImplementation(async () => {
    await asked;
    return { purchaseByProductId: { id: '5', availableQuantity: 2 } };
  });
  const sheet = <EditPlanCategoryItemModal item={planned} plan={plan} />;
  await renderSheet(sheet, function* () {
    yield* takeEvery(UPDATE_PLAN_ITEM, ({ payload }: ReturnType<typeof updatePlanItem>) => {
      changes.push(payload);
    });
  });
  const eaten = fireEvent.press(screen.getByText('I Ate This'));
  answer();
  await eaten;
  await act(settled);
  expect(changes).toEqual([{ planItemId: '8', planId: '10', quantity: 1 }]);
  expect(allUnsent().map(({ data }) => data)).toEqual([{ id: '5', quantity: 1, shownQuantity: 2 }]);
});
