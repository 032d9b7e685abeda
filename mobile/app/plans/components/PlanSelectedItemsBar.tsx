import { useNavigation } from '@react-navigation/native';
import { memo } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { KeepToastsAbove } from '../../components/buttons/KeepToastsAbove';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { Badge } from '../../components/pictures/Badge';
import { CustomImage } from '../../components/pictures/CustomImage';
import { GROUND_GRAY, LINE_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { getImage, getProductImage } from '../../core/utils/images';
import type { Maybe } from '../../core/utils/maybe';
import { pluralize } from '../../core/utils/units';
import { isIphoneX } from '../../platform/settings/deviceFacts';
import { useGivenPlan } from '../catalog/usePlans';
import { editPlanItem } from '../planActions';
import { getPlanState } from '../planState';

/** The height of the whole bar. */
const HEIGHT = isIphoneX ? 112 : 92;

type Pictured = {
  quantity?: Maybe<number>;
  recipe?: Maybe<{ title?: Maybe<string>; imageFile?: Maybe<string> }>;
  product?: Maybe<{ productName?: Maybe<string>; largeImageFile?: Maybe<string> }>;
};

type ItemProps = { item: Pictured; onPress: () => void };

const PlanBarItem = memo(
  ({ item: { recipe, product, quantity }, onPress }: ItemProps) => (
    <Pressable
      accessibilityLabel={(recipe ? recipe.title : product?.productName) ?? undefined}
      accessibilityRole="button"
      onPress={onPress}
      style={styles.item}
    >
      <CustomImage
        resizeMode={recipe ? 'cover' : 'contain'}
        source={{ uri: product ? getProductImage(product) : getImage(recipe?.imageFile) }}
        style={styles.picture}
      />
      {!!quantity && quantity > 1 && <Badge number={quantity} />}
    </Pressable>
  ),
  (shown, next) => shown.item.quantity === next.item.quantity,
);

type Props = {
  /** Shows only the items of this category. */
  planCategoryId?: string;
  kind?: 'recipe' | 'product';
  /** Called instead of going back. */
  onDone?: () => void;
};

/** Shows what the plan already contains, at the bottom of screens that add to it. */
export function PlanSelectedItemsBar({ planCategoryId, kind, onDone }: Props) {
  const navigation = useNavigation();
  const dispatch = useDispatch();
  const { viewingPlan } = useSelector(getPlanState);
  const plan = useGivenPlan(viewingPlan).data;
  if (!plan) return null;

  const items = plan.planitemSet.edges
    .filter(({ node }) => {
      if (planCategoryId) return node.planCategory?.id === planCategoryId;
      return !kind || node[kind];
    })
    // The newest items first.
    .toReversed();
  const shown = items.filter(({ node: { recipe, product } }) => recipe || product);
  return (
    <View style={styles.bar}>
      <KeepToastsAbove />
      {items.length === 0 ? (
        <Text style={styles.hint}>Press and hold to add to your Plan</Text>
      ) : (
        <ScrollView horizontal showsHorizontalScrollIndicator={false} style={styles.items}>
          {shown.map(item => (
            <PlanBarItem
              item={item.node}
              key={item.node.id}
              onPress={() => dispatch(editPlanItem({ item }))}
            />
          ))}
          <View style={styles.end} />
        </ScrollView>
      )}
      <View style={styles.done}>
        {items.length > 0 && (
          <Text style={styles.count}>{pluralize(items.length, 'ITEM', true)}</Text>
        )}
        <ThemeButton
          onPress={onDone ?? navigation.goBack}
          style={styles.button}
          text="DONE"
          textStyle={styles.buttonText}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    alignItems: 'center',
    backgroundColor: 'white',
    borderTopColor: LINE_GRAY,
    borderTopWidth: 1,
    flexDirection: 'row',
    height: HEIGHT,
    paddingBottom: isIphoneX ? 20 : 0,
    paddingLeft: 12,
  },
  hint: { ...TEXTS.note, flex: 1, textAlign: 'center' },
  items: { flex: 1 },
  item: { height: 65, justifyContent: 'flex-end', width: 65 },
  picture: { backgroundColor: GROUND_GRAY, borderRadius: 6, height: 55, width: 55 },
  end: { width: 50 },
  done: { alignItems: 'center', gap: 6, minWidth: 90, paddingHorizontal: 10 },
  count: { ...TEXTS.group, fontSize: 11 },
  button: { flexGrow: 0, marginTop: 0, minHeight: 34, minWidth: 70, width: 'auto' },
  buttonText: { fontSize: 12 },
});
