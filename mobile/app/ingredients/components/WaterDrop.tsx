import FontAwesome from '@expo/vector-icons/FontAwesome';
import { StyleSheet } from 'react-native';

const WATER = '#6CBBE0';

/** Stands in the place of the picture: water comes from the tap, and is in no pantry. */
export const WaterDrop = () => (
  <FontAwesome color={WATER} name="tint" size={30} style={styles.water} />
);

const styles = StyleSheet.create({ water: { textAlign: 'center', width: 60 } });
