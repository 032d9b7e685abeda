import { type ColorValue, StyleSheet, View } from 'react-native';
import { CustomImage, type CustomImageProps } from './CustomImage';

type Props = CustomImageProps & {
  /** The part of the picture that stays clear, measured from the bottom. */
  visibleFraction?: number;
  coverOpacity?: number;
  coverColor?: ColorValue;
};

/** A picture whose upper part is pale, to show how much has been used. */
export function TransparentImagePercent({
  visibleFraction = 1,
  coverOpacity = 0.8,
  coverColor = '#fff',
  ...picture
}: Props) {
  const { height } = StyleSheet.flatten(picture.style) ?? {};
  const coverHeight = typeof height === 'number' ? height * (1 - Math.min(visibleFraction, 1)) : 0;
  return (
    <View>
      <CustomImage {...picture} />
      {coverHeight > 0 && (
        <View
          style={[
            picture.style as object,
            styles.cover,
            { backgroundColor: coverColor, height: coverHeight, opacity: coverOpacity },
          ]}
          testID="used-part"
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  cover: { borderRadius: 0, left: 0, position: 'absolute', top: 0, width: '100%' },
});
