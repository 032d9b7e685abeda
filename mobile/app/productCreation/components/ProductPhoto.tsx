import FontAwesome from '@expo/vector-icons/FontAwesome';
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { IconButton } from '../../components/buttons/IconButton';
import { CustomImage } from '../../components/pictures/CustomImage';
import { LINE_GRAY, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';

type Props = {
  url: string;
  /** Shown in the upper right corner. */
  corner?: ReactNode;
  caption?: string;
};

/** A photo that the user can move or delete. */
export const ProductPhoto = ({ url, corner, caption }: Props) => (
  <View>
    <CustomImage resizeMode="cover" source={{ uri: url }} style={styles.photo} />
    <View style={styles.corner}>{corner}</View>
    {!!caption && <Text style={styles.caption}>{caption}</Text>}
  </View>
);

export const DeletePhotoButton = ({ onPress }: { onPress: () => void }) => (
  <IconButton
    color="white"
    hitSlop={8}
    label="Delete photo"
    name="trash"
    onPress={onPress}
    size={20}
    style={styles.button}
  />
);

/** For the header: lets the user choose photos to delete. */
export const DeletePhotosButton = ({ onPress }: { onPress: () => void }) => (
  <IconButton color={THEME_GREEN} label="Delete photos" name="trash" onPress={onPress} size={24} />
);

export const DragMark = () => (
  <View style={styles.button}>
    <FontAwesome color="white" name="arrows" size={18} />
  </View>
);

const styles = StyleSheet.create({
  // The border shows where a photo with a white background ends.
  photo: {
    backgroundColor: '#EEEEEE',
    borderColor: LINE_GRAY,
    borderRadius: 10,
    borderWidth: 1,
    height: 240,
    width: '100%',
  },
  corner: { position: 'absolute', right: 8, top: 8 },
  // A dark background, because the white icons must also be visible on white products.
  button: {
    alignItems: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.45)',
    borderRadius: 18,
    height: 36,
    justifyContent: 'center',
    width: 36,
  },
  caption: {
    ...TEXTS.mark,
    backgroundColor: 'rgba(0, 0, 0, 0.45)',
    borderRadius: 10,
    bottom: 8,
    overflow: 'hidden',
    paddingHorizontal: 10,
    paddingVertical: 3,
    position: 'absolute',
    right: 8,
  },
});
