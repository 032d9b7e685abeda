import { openPicker } from '../../components/pickers/openPickers';
import { SheetRow } from '../../components/sheets/SheetRow';
import { readOnce } from '../../core/data/read';
import { PLAN_CATEGORIES_QUERY, type PlanCategoryEdge } from '../../plans/catalog/plansCatalog';

type Props = { name?: string; onChoose: (category: PlanCategoryEdge['node']) => void };

async function readOptions() {
  const { planCategories } = await readOnce(PLAN_CATEGORIES_QUERY);
  return planCategories.edges.map(({ node }) => ({
    key: node.id,
    label: node.name.toUpperCase(),
    value: node,
  }));
}

/** Shows the category of a planned item, such as dinner, and lets the user choose another one. */
export const PlanCategoryRow = ({ name, onChoose }: Props) => (
  <SheetRow
    label="CATEGORY"
    onPress={() =>
      openPicker({ title: 'Category', resolveOptions: readOptions, onValueChange: onChoose })
    }
    value={name?.toUpperCase() ?? 'SELECT CATEGORY'}
  />
);
