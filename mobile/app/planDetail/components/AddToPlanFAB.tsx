import { Image, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Fab } from '../../components/common/Fab';
import { openSheet } from '../../core/sheets';
import type { PlanNode } from '../../plans/catalog/planFields';
import { PlanOtherCategoriesModal } from './PlanOtherCategoriesModal';

type Props = {
  plan: Pick<PlanNode, 'planitemSet'>;
  /** Also over a plan without items, which invites to add some itself. */
  alwaysDisplay?: boolean;
  style?: StyleProp<ViewStyle>;
};

export const openAddToPlan = () => openSheet(<PlanOtherCategoriesModal />);

export const AddToPlanFAB = ({ plan, alwaysDisplay, style }: Props) =>
  (alwaysDisplay || plan.planitemSet.edges.length > 0) && (
    <Fab accessibilityLabel="Add to plan" onPress={openAddToPlan} style={style}>
      <Image
        source={require('../../../assets/icons/shoppingList/plus-white.png')}
        style={styles.plus}
      />
    </Fab>
  );

const styles = StyleSheet.create({ plus: { height: 18, width: 18 } });
