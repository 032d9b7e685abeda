import { type ImageStyle, type StyleProp, StyleSheet } from 'react-native';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { CustomImage } from '../../components/pictures/CustomImage';
import type { HeldStore } from '../../core/navigation/routeParams';

type LogoProps = { store: HeldStore; style: StyleProp<ImageStyle> };

export const StoreLogo = ({ store, style }: LogoProps) => (
  <CustomImage
    accessibilityLabel={store.name ?? undefined}
    resizeMode="contain"
    source={{ uri: store.imageLink }}
    style={style}
  />
);

type Props = { store: HeldStore; backDisabled?: boolean };

/** A screen's header with the logo of a retailer in place of a title. */
export const StoreLogoHeader = ({ store, backDisabled }: Props) => (
  <SimpleHeader
    backDisabled={backDisabled}
    body={<StoreLogo store={store} style={styles.logo} />}
  />
);

const styles = StyleSheet.create({ logo: { height: 45, width: 100 } });
