import { StyleSheet, View } from 'react-native';
import { AttributeArticles } from '../../articles/components/AttributeArticles';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import type { ScreenProps } from '../../core/navigation/routeParams';

export default function RecipeAttributeContainer({
  route,
}: ScreenProps<'RecipeAttributeContainer'>) {
  const name = route.params?.name ?? '';
  return (
    <View style={styles.screen}>
      <SimpleHeader title={name} />
      <AttributeArticles name={name} />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { backgroundColor: 'white', flex: 1 } });
