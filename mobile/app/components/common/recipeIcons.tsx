import { Image, StyleSheet } from 'react-native';
import { TEXT_DARK } from '../../core/theme/colors';

export const getSaveIcon = (isSaved: boolean, hasDarkOutline = false) => (
  <Image
    source={
      isSaved
        ? require('../../../assets/icons/recipe/label-filled.png')
        : require('../../../assets/icons/recipe/label.png')
    }
    style={[styles.icon, !isSaved && hasDarkOutline && styles.black]}
  />
);

export const getEditRecipeIcon = (isDark = false) => (
  <Image
    source={require('../../../assets/icons/edit-pen.png')}
    style={[styles.icon, isDark && styles.dark]}
  />
);

const styles = StyleSheet.create({
  icon: { height: 25, resizeMode: 'contain', width: 25 },
  black: { tintColor: '#000' },
  dark: { tintColor: TEXT_DARK },
});
