import { Image, StyleSheet } from 'react-native';

const styles = StyleSheet.create({
  gradient: { bottom: 0, height: '70%', left: 0, position: 'absolute', right: 0, width: '100%' },
  top: {
    height: 110,
    left: 0,
    position: 'absolute',
    top: 0,
    transform: [{ rotate: '180deg' }],
    width: '100%',
  },
});

/** Darkens the lower part of a picture, so that what is drawn over it can be read. */
export const GradientOverlay = (
  <Image
    resizeMode="stretch"
    source={require('../../../assets/icons/gradient.png')}
    style={styles.gradient}
  />
);

/** Darkens the top of a picture too, for the white buttons of a header. */
export const GradientsBelowHeader = (
  <>
    {GradientOverlay}
    <Image
      resizeMode="stretch"
      source={require('../../../assets/icons/gradient.png')}
      style={styles.top}
    />
  </>
);
