import { LinearGradient } from 'expo-linear-gradient';
import { type ReactNode, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { VEIL } from '../../core/theme/colors';
import { countsEachPress } from '../../platform/controls/strayPresses';
import { INITIAL_WIDTH } from '../hooks/useScreenWidth';
import { CustomImage } from './CustomImage';
import { RecipeImagePlaceholder } from './RecipeImagePlaceholder';

type Size = { width: number; height: number };

type Props = Partial<Size> & {
  imageUrls: string[];
  /** Renders content above the pictures. */
  renderContent?: (size: Size) => ReactNode;
};

/**
 * Shows a recipe's pictures one at a time. A tap on the right half shows the next one, and a tap on
 * the left half the previous one.
 */
export function ImageSlider({
  imageUrls,
  width = INITIAL_WIDTH - 40,
  height = 300,
  renderContent,
}: Props) {
  const [index, setIndex] = useState(0);
  const size = { width, height };
  const isEmpty = imageUrls.length === 0;

  const showNext = () => setIndex(imageUrls[index + 1] ? index + 1 : 0);
  const showPrevious = () =>
    setIndex(imageUrls[index - 1] ? index - 1 : Math.max(imageUrls.length - 1, 0));

  return (
    <View style={size}>
      {isEmpty ? (
        <RecipeImagePlaceholder {...size} style={styles.picture} />
      ) : (
        <CustomImage
          resizeMode="cover"
          source={{ uri: imageUrls[index] }}
          style={[styles.picture, size]}
          testID="slider-picture"
        />
      )}
      <LinearGradient
        colors={['transparent', isEmpty ? VEIL : '#000000']}
        locations={[0.6, 1]}
        pointerEvents="none"
        style={styles.gradient}
      />
      {imageUrls.length > 1 && (
        <View pointerEvents="none" style={styles.bars}>
          {[...imageUrls.keys()].map(position => (
            <View key={position} style={[styles.bar, position !== index && styles.otherBar]} />
          ))}
        </View>
      )}
      {imageUrls.length > 1 && (
        <>
          <Pressable
            accessibilityLabel="Previous picture"
            accessibilityRole="button"
            onPress={showPrevious}
            ref={countsEachPress}
            style={[styles.half, styles.left]}
          />
          <Pressable
            accessibilityLabel="Next picture"
            accessibilityRole="button"
            onPress={showNext}
            ref={countsEachPress}
            style={[styles.half, styles.right]}
          />
        </>
      )}
      {renderContent?.(size)}
    </View>
  );
}

const styles = StyleSheet.create({
  picture: { borderRadius: 6 },
  gradient: {
    ...StyleSheet.absoluteFill,
    borderBottomLeftRadius: 6,
    borderBottomRightRadius: 6,
  },
  bars: {
    bottom: 20,
    flexDirection: 'row',
    gap: 5,
    left: 0,
    paddingHorizontal: 20,
    position: 'absolute',
    right: 0,
  },
  bar: { backgroundColor: 'white', borderRadius: 1, flex: 1, height: 2 },
  otherBar: { opacity: 0.5 },
  half: { bottom: 0, position: 'absolute', top: 0, width: '50%' },
  left: { left: 0 },
  right: { right: 0 },
});
