import { StyleSheet, Text, View } from 'react-native';
import { CustomImage } from '../../components/pictures/CustomImage';
import { GradientOverlay } from '../../components/pictures/GradientOverlay';
import { GROUND_GRAY } from '../../core/theme/colors';
import { READABLE_ON_LIGHT, TEXTS } from '../../core/theme/texts';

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
  card: {
    backgroundColor: GROUND_GRAY,
    borderRadius: 16,
    justifyContent: 'flex-end',
    overflow: 'hidden',
  },
  picture: { ...StyleSheet.absoluteFill, height: '100%', width: '100%' },
  name: { ...TEXTS.title, ...READABLE_ON_LIGHT, color: 'white', padding: 12 },
});
