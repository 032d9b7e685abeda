import { StyleSheet, View } from 'react-native';
import { ThemeAttributes } from '../../articles/components/ThemeAttributes';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import type { ScreenProps } from '../../core/navigation/routeParams';

export default function RecipeThemeContainer({ route }: ScreenProps<'RecipeThemeContainer'>) {
  const { name, theme } = route.params ?? {};
  return (
    <View style={styles.screen}>
      <SimpleHeader title={`Browse ${name ?? ''}`} />
      <ThemeAttributes theme={theme} />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { backgroundColor: 'white', flex: 1 } });
