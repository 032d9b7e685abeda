import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { Badge } from '../../components/pictures/Badge';
import { useListAndCount } from '../catalog/useShoppingList';

/** It is on every screen, so it uses only data that have loaded already. */
const IconWithBadge = ({ icon }: { icon: ReactElement }) => (
  <View style={styles.box}>
    {icon}
    <Badge number={useListAndCount('cache-only').remainingSlItemsCount} style={styles.badge} />
  </View>
);

/** Adds a badge with the number of things to buy to the shopping tab's icon. */
export const withBadge = (icon: ReactElement) => <IconWithBadge icon={icon} />;

const styles = StyleSheet.create({
  box: { alignItems: 'center', alignSelf: 'stretch', flex: 1, justifyContent: 'center' },
  badge: { borderRadius: 10, minWidth: 20, paddingHorizontal: 3, right: 10, top: 3 },
});
