import { Image, type ImageSourcePropType, StyleSheet } from 'react-native';

/** The picture above the text of an explaining sheet. */
export const SheetPicture = ({ source }: { source: ImageSourcePropType }) => (
  <Image accessible={false} resizeMode="contain" source={source} style={styles.picture} />
);

const styles = StyleSheet.create({ picture: { height: 72, marginVertical: 8, width: 72 } });
