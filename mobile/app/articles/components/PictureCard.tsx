import { StyleSheet, Text, View } from 'react-native';
import { CustomImage } from '../../components/pictures/CustomImage';
import { VEIL } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';

type Props = { name: string; picture: number | { uri: string }; side: number };

/** A square picture with its name over it. */
export const PictureCard = ({ name, picture, side }: Props) => (
  <View style={[styles.card, { height: side, width: side }]}>
    <CustomImage resizeMode="cover" source={picture} style={styles.picture} />
    <View style={styles.veil} />
    <Text style={styles.name}>{name}</Text>
  </View>
);

const styles = StyleSheet.create({
  card: { alignItems: 'center', borderRadius: 16, justifyContent: 'center', overflow: 'hidden' },
  picture: { height: '100%', position: 'absolute', width: '100%' },
  veil: { ...StyleSheet.absoluteFill, backgroundColor: VEIL },
  name: { ...TEXTS.title, color: 'white', textAlign: 'center' },
});
