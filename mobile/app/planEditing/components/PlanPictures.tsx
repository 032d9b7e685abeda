import type { ReactNode } from 'react';
import { Pressable, ScrollView, StyleSheet } from 'react-native';
import { CustomImage } from '../../components/pictures/CustomImage';
import { GROUND_GRAY } from '../../core/theme/colors';
import { getImage } from '../../core/utils/images';
import type { ListedPlan } from '../../plans/catalog/planFields';

type Props = {
  plan: Pick<ListedPlan, 'planitemSet'>;
  onPress?: () => void;
  /** Rendered if the plan contains nothing with a picture. */
  children?: ReactNode;
};

/** The pictures of a plan's recipes and products, side by side. */
export function PlanPictures({ plan, onPress, children }: Props) {
  const pictures = plan.planitemSet.edges.flatMap(({ node: { id, product, recipe } }) => {
    const picture = product ? product.largeImageFile : recipe?.imageFile;
    return product || recipe ? { id, uri: getImage(picture) } : [];
  });
  if (pictures.length === 0) return children;
  return (
    <ScrollView
      contentContainerStyle={styles.row}
      horizontal
      showsHorizontalScrollIndicator={false}
    >
      {pictures.map(({ id, uri }) => (
        <Pressable accessible={false} key={id} onPress={onPress} tabIndex={-1}>
          <CustomImage resizeMode="cover" source={{ uri }} style={styles.picture} />
        </Pressable>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  row: { gap: 10, paddingHorizontal: 20 },
  picture: { backgroundColor: GROUND_GRAY, borderRadius: 6, height: 100, width: 100 },
});
