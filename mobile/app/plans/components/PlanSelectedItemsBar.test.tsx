import { screen } from '@testing-library/react-native';
import { renderWithStore } from '../../components/testing';
import { answerTo } from '../../core/data/testing';
import type { PlanItemNode } from '../catalog/planFields';
import { PLAN_QUERY } from '../catalog/plansCatalog';
import { planItem, planWith } from '../testing';
import { PlanSelectedItemsBar } from './PlanSelectedItemsBar';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useNavigation: () => ({}),
}));

const recipe = (id: string, title: string) =>
  planItem({ id, recipe: { id, title } as PlanItemNode['recipe'] });

test('what was added last comes first, also before it is saved', async () => {
  const items = [recipe('9', 'Soup'), recipe('10', 'Stew'), recipe('new 1', 'Pie')];
  answerTo(PLAN_QUERY, { plan: planWith({}, ...items) });
  await renderWithStore(<PlanSelectedItemsBar />);
  await screen.findByText('3 ITEMS');
  const names = screen.getAllByRole('button').map(({ props }) => props.accessibilityLabel);
  expect(names.slice(0, 3)).toEqual(['Pie', 'Stew', 'Soup']);
});
