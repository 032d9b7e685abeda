import { memo, type ReactNode } from 'react';
import {
  type ImageStyle,
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  View,
  type ViewStyle,
} from 'react-native';
import { Badge } from '../../components/pictures/Badge';
import { Rating } from '../../components/pictures/Rating';
import { TransparentImagePercent } from '../../components/pictures/TransparentImagePercent';
import { closeSheet } from '../../core/sheets';
import { besideText, TEXTS } from '../../core/theme/texts';
import { getImage } from '../../core/utils/images';
import type { Maybe } from '../../core/utils/maybe';

type Props = {
  item?: {
    node: {
      quantity?: Maybe<number>;
      product?: Maybe<{
        productName?: Maybe<string>;
        largeImageFile?: Maybe<string>;
        averageRating?: Maybe<number>;
        numberOfReviews?: Maybe<number>;
      }>;
      recipe?: Maybe<{
        title?: Maybe<string>;
        imageFile?: Maybe<string>;
        averageRating?: Maybe<number>;
        reviewCount?: Maybe<number>;
      }>;
    };
  };
  /** Opens the recipe or product. The surrounding sheet must close. */
  onOpenItem?: () => void;
  disabled?: boolean;
  noRating?: boolean;
  noBadge?: boolean;
  /** Shown at the right. */
  children?: ReactNode;
  /** The part of the picture that isn't faded, from 0 to 1. */
  visibleFraction?: number;
  rawIngredientString?: string;
  weight?: string;
  imageStyle?: StyleProp<ImageStyle>;
  style?: StyleProp<ViewStyle>;
};

/** A recipe or product with its picture, name and rating. */
export const RecipeOrProductMeta = memo(function RecipeOrProductMeta({
  item,
  onOpenItem,
  disabled,
  noRating,
  noBadge,
  children,
  visibleFraction,
  rawIngredientString,
  weight,
  imageStyle,
  style,
}: Props) {
  if (!item) return <View style={[styles.row, style]} />;

  const { product, recipe, quantity } = item.node;
  const rating = noRating ? null : (product ?? recipe)?.averageRating;
  const open = () => {
    onOpenItem?.();
    closeSheet();
  };
  return (
    <Pressable
      accessibilityRole={onOpenItem && !disabled ? 'button' : undefined}
      disabled={disabled || !onOpenItem}
      onPress={open}
      style={[styles.row, style]}
    >
      <View>
        <TransparentImagePercent
          resizeMode="cover"
          source={{ uri: getImage(product ? product.largeImageFile : recipe?.imageFile) }}
          style={StyleSheet.flatten([styles.picture, !product && styles.recipePicture, imageStyle])}
          visibleFraction={visibleFraction}
        />
        {!noBadge && !!quantity && quantity > 1 && <Badge number={quantity} />}
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={2} style={styles.title}>
          {product ? product.productName : recipe?.title}
        </Text>
        {!!rating && (
          <View style={styles.rating}>
            <Rating color="#666" rating={rating} size={16} spacing={4} />
            <Text style={styles.reviews}>{product?.numberOfReviews ?? recipe?.reviewCount}</Text>
          </View>
        )}
        {[rawIngredientString, weight].map(
          line =>
            !!line && (
              <Text key={line} numberOfLines={2} style={styles.line}>
                {line}
              </Text>
            ),
        )}
      </View>
      {children}
    </Pressable>
  );
});

const styles = StyleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row' },
  picture: { borderRadius: 10, height: besideText(90), width: besideText(90) },
  recipePicture: { borderRadius: 5 },
  texts: { flex: 1, marginLeft: 15 },
  title: { ...TEXTS.name, lineHeight: 21 },
  rating: { alignItems: 'center', flexDirection: 'row', marginTop: 6 },
  reviews: TEXTS.note,
  line: { ...TEXTS.aside, marginTop: 4 },
});
