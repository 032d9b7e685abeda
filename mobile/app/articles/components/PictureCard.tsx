import { StyleSheet, Text, View } from 'react-native';
import { CustomImage } from '../../components/pictures/CustomImage';
import { GradientOverlay } from '../../components/pictures/GradientOverlay';
import { TEXTS } from '../../core/theme/texts';

type Props = { name: string; picture: number | { uri: string }; side: number };

/** A square picture with its name over it. */
export const PictureCard = ({ name, picture, side }: Props) => (
  <View style={[styles.card, { height: side, width: side }]}>
    <CustomImage resizeMode="cover" source={picture} style={styles.picture} />
    {GradientOverlay}
    <Text style={styles.name}>{name}</Text>
  </View>
);

const styles = StyleSheet.create({
  card: { borderRadius: 16, justifyContent: 'flex-end', overflow: 'hidden' },
  picture: { ...StyleSheet.absoluteFill, height: '100%', width: '100%' },
  name: { ...TEXTS.title, color: 'white', padding: 12 },
});
