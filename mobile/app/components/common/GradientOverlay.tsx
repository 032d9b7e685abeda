import { Image, StyleSheet } from 'react-native';

const styles = StyleSheet.create({
  gradient: { bottom: 0, height: '70%', left: 0, position: 'absolute', right: 0, width: '100%' },
});

/** Darkens the lower part of a picture, so that what is drawn over it can be read. */
export const GradientOverlay = (
  <Image
    resizeMode="stretch"
    source={require('../../../assets/icons/gradient.png')}
    style={styles.gradient}
  />
);
