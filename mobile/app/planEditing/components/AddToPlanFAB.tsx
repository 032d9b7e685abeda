import type { StyleProp, ViewStyle } from 'react-native';
import { Fab } from '../../components/buttons/Fab';
import { openSheet } from '../../core/sheets';
import type { PlanNode } from '../../plans/catalog/planFields';
import { PlanOtherCategoriesModal } from './PlanOtherCategoriesModal';

type Props = {
  plan: Pick<PlanNode, 'planitemSet'>;
  /** Shows the button even over an empty plan, which has its own links for adding something. */
  alwaysDisplay?: boolean;
  style?: StyleProp<ViewStyle>;
};

export const openAddToPlan = () => openSheet(<PlanOtherCategoriesModal />);

export const AddToPlanFAB = ({ plan, alwaysDisplay, style }: Props) =>
  (alwaysDisplay || plan.planitemSet.edges.length > 0) && (
    <Fab accessibilityLabel="Add to plan" onPress={openAddToPlan} style={style} />
  );
