import { openPicker } from '../../components/pickers/openPickers';
import { SheetRow } from '../../components/sheets/SheetRow';
import type { PlanCategoryEdge } from '../../plans/catalog/plansCatalog';
import { usePlanCategories } from '../../plans/catalog/usePlans';

type Props = { name?: string; onChoose: (category: PlanCategoryEdge['node']) => void };

/** Shows the category of a planned item, such as dinner, and lets the user choose another one. */
export function PlanCategoryRow({ name, onChoose }: Props) {
  const categories = usePlanCategories().data?.planCategories.edges ?? [];
  const chooseCategory = () =>
    openPicker({
      title: 'Category',
      options: categories.map(({ node }) => ({
        key: node.id,
        label: node.name.toUpperCase(),
        value: node,
      })),
      onValueChange: onChoose,
    });
  return (
    <SheetRow
      label="CATEGORY"
      onPress={chooseCategory}
      value={name?.toUpperCase() ?? 'SELECT CATEGORY'}
    />
  );
}
