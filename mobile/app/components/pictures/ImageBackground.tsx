import type { ReactNode } from 'react';
import { type ImageStyle, type StyleProp, StyleSheet, View, type ViewProps } from 'react-native';
import { CustomImage, type CustomImageProps } from './CustomImage';

type Props = ViewProps & {
  source: CustomImageProps['source'];
  imageStyle?: StyleProp<ImageStyle>;
  children?: ReactNode;
};

/** A picture that fills its parent, with other content above it. */
export const ImageBackground = ({ source, imageStyle, style, children, ...box }: Props) => (
  <View {...box} style={[styles.box, style]}>
    <CustomImage
      priority="high"
      resizeMode="cover"
      source={source}
      style={imageStyle ? [styles.picture, imageStyle] : styles.picture}
    />
    {children}
  </View>
);

const styles = StyleSheet.create({
  box: { overflow: 'hidden' },
  picture: { ...StyleSheet.absoluteFill, height: '100%', width: '100%' },
});
