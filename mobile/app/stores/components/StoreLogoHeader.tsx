import { StyleSheet } from 'react-native';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { CustomImage } from '../../components/pictures/CustomImage';
import type { HeldStore } from '../../core/navigation/routeParams';

type Props = { store: HeldStore; backDisabled?: boolean };

/** A screen's header with the logo of a retailer in place of a title. */
export const StoreLogoHeader = ({ store, backDisabled }: Props) => (
  <SimpleHeader
    backDisabled={backDisabled}
    body={
      <CustomImage
        accessibilityLabel={store.name ?? undefined}
        resizeMode="contain"
        source={{ uri: store.imageLink }}
        style={styles.logo}
      />
    }
  />
);

const styles = StyleSheet.create({ logo: { height: 45, width: 100 } });
