import { StyleSheet, View } from 'react-native';
import { FadingPlaceholder } from '../../components/waiting/FadingPlaceholder';

const ItemPlaceholder = () => (
  <View style={styles.item}>
    <FadingPlaceholder style={styles.picture} />
    <View style={styles.texts}>
      <FadingPlaceholder style={styles.title} />
      <FadingPlaceholder style={styles.servings} />
      <FadingPlaceholder style={styles.price} />
    </View>
    <FadingPlaceholder style={styles.ring} />
  </View>
);

/** Shown while the first section of a plan is loading. */
export const PlanPlaceholder = () => (
  <View style={styles.section}>
    <View style={styles.header}>
      <FadingPlaceholder style={styles.name} />
      <FadingPlaceholder style={styles.add} />
    </View>
    <ItemPlaceholder />
    <ItemPlaceholder />
    <ItemPlaceholder />
  </View>
);

const styles = StyleSheet.create({
  // Leaves room for the tabs, which follow with the plan.
  section: { gap: 20, padding: 20, paddingTop: 58 },
  header: { alignItems: 'center', flexDirection: 'row', justifyContent: 'space-between' },
  name: { borderRadius: 4, height: 20, width: '66%' },
  add: { borderRadius: 13, height: 25, width: 25 },
  item: { alignItems: 'center', flexDirection: 'row', gap: 14 },
  picture: { borderRadius: 6, height: 55, width: 55 },
  texts: { flex: 1, gap: 7 },
  title: { borderRadius: 3, height: 12, width: '90%' },
  servings: { borderRadius: 3, height: 12, width: 90 },
  price: { borderRadius: 3, height: 10, width: 60 },
  ring: { borderRadius: 10, height: 20, width: 20 },
});
