import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderSheet } from '../../components/testing';
import { answerTo, OFFLINE } from '../../core/graphql/testing';
import { settled } from '../../core/store/testing';
import { UPDATE_PLAN_ITEM_MUTATION } from '../../plans/catalog/planMutations';
import { PLAN_CATEGORIES_QUERY, PLAN_QUERY } from '../../plans/catalog/plansCatalog';
import { planItem, planWith } from '../../plans/testing';
import { EditPlanCategoryItemModal } from './EditPlanCategoryItemModal';

test('a changed note stays in its field until it is saved', async () => {
  const item = planItem({ id: '7', note: 'Soup' });
  const plan = planWith({}, item);
  answerTo(PLAN_QUERY, { plan });
  answerTo(PLAN_CATEGORIES_QUERY);
  const update = answerTo(UPDATE_PLAN_ITEM_MUTATION, { updatePlanItem: { success: true } });
  await renderSheet(<EditPlanCategoryItemModal item={item} plan={plan} />);
  await fireEvent.press(screen.getByText('Edit Note'));
  await fireEvent.changeText(screen.getByDisplayValue('Soup'), 'Soup, and bread for six');
  const save = async () => {
    await fireEvent.press(screen.getByText('Save'));
    await act(settled);
  };

  update.mockRejectedValueOnce(OFFLINE);
  await save();
  expect(screen.getByDisplayValue('Soup, and bread for six')).toBeTruthy();
  await save();
  expect(update).toHaveBeenLastCalledWith({ planItemId: '7', note: 'Soup, and bread for six' });
  expect(screen.queryByText('Save')).toBeNull();
});
