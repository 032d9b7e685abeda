import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { ringSlicePath } from '../../components/pictures/ringSlice';
import { TEXT_SOFT } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import type { Maybe } from '../../core/utils/maybe';
import { getProductKcal } from '../../core/utils/productSize';

type Nutrients = Maybe<{
  edges: readonly {
    node: {
      value?: Maybe<number>;
      nutrient?: Maybe<{ name?: Maybe<string>; color?: Maybe<string> }>;
    };
  }[];
}>;

export type Nourishing = {
  product?: Maybe<{ productnutrientSet?: Nutrients }>;
  recipe?: Maybe<{ recipenutrientSet?: Nutrients; getCalories?: Maybe<number> }>;
};

const MACROS = ['Carbohydrates', 'Fat', 'Protein'];

const SIZE = 38;
const CENTER = SIZE / 2;
const CORNER_RADIUS = 2;
/**
 * A stroke around each slice rounds its corners. So the slice itself must be smaller by the
 * stroke's radius.
 */
const RADII = {
  outerRadius: CENTER - CORNER_RADIUS,
  innerRadius: CENTER * 0.6 + CORNER_RADIUS,
};
const GAP_IN_TURNS = 0.07 / (2 * Math.PI);
const INSET_IN_TURNS =
  GAP_IN_TURNS / 2 + CORNER_RADIUS / (Math.PI * (RADII.outerRadius + RADII.innerRadius));

function getSlices(nutrients: NonNullable<Nutrients>) {
  const macros = MACROS.flatMap(
    name => nutrients.edges.find(({ node }) => node.nutrient?.name === name)?.node ?? [],
  ).filter(({ value }) => value);
  const total = macros.reduce((sum, { value }) => sum + (value ?? 0), 0);
  let from = 0;
  return macros.map(({ value, nutrient }) => {
    const to = from + (value ?? 0) / total;
    const middle = (from + to) / 2;
    const isAlone = macros.length === 1;
    const path = ringSlicePath({
      from: isAlone ? 0 : Math.min(from + INSET_IN_TURNS, middle),
      to: isAlone ? 1 : Math.max(to - INSET_IN_TURNS, middle),
      center: CENTER,
      ...RADII,
    });
    from = to;
    return { path, color: nutrient?.color ?? TEXT_SOFT };
  });
}

const nutrientsOf = ({ product, recipe }: Nourishing) =>
  recipe ? recipe.recipenutrientSet : product?.productnutrientSet;

/** Returns a text such as "400 kcal", which is empty when the calories are unknown. */
export function describeCalories(food: Nourishing) {
  const { product, recipe } = food;
  if (!nutrientsOf(food)?.edges.length) return '';
  const kcal = recipe ? recipe.getCalories : product && getProductKcal(product);
  return kcal ? `${Math.round(kcal)} kcal` : '';
}

/** A ring chart of carbohydrates, fat and protein, with the calories below it. */
export const PlanCategoryItemNutritionPie = memo(function PlanCategoryItemNutritionPie({
  item,
}: {
  item: { node: Nourishing };
}) {
  const nutrients = nutrientsOf(item.node);
  if (!nutrients?.edges.length) return <View style={styles.nothing} />;

  const calories = describeCalories(item.node);
  return (
    <View style={styles.column}>
      <Svg height={SIZE} width={SIZE}>
        {getSlices(nutrients).map(({ path, color }) => (
          <Path
            d={path}
            fill={color}
            key={path}
            stroke={color}
            strokeLinejoin="round"
            strokeWidth={2 * CORNER_RADIUS}
          />
        ))}
      </Svg>
      {!!calories && <Text style={styles.kcal}>{calories}</Text>}
    </View>
  );
});

const styles = StyleSheet.create({
  nothing: { width: 10 },
  column: { alignItems: 'center', gap: 4, maxWidth: 70, minWidth: 52 },
  kcal: { ...TEXTS.group, textAlign: 'center' },
});
