import { Image, type ImageSourcePropType, StyleSheet } from 'react-native';

/** Over the text of a sheet that explains something. */
export const SheetPicture = ({ source }: { source: ImageSourcePropType }) => (
  <Image accessible={false} resizeMode="contain" source={source} style={styles.picture} />
);

const styles = StyleSheet.create({ picture: { height: 72, marginVertical: 8, width: 72 } });
