import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { ThemeButton, ThemeButtonText } from '../../components/buttons/ThemeButton';
import { CustomImage } from '../../components/pictures/CustomImage';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { Explanation } from '../../components/sheets/Explanation';
import { setTooltipAsSeen } from '../../core/actions/modalActions';
import { NavigationService } from '../../core/navigation/navigationService';
import { useSheet } from '../../core/sheets';
import { TEXTS } from '../../core/theme/texts';
import type { StoreConnectionEdge } from '../catalog/storeConnectionsCatalog';
import type { StoreNode } from '../catalog/storeFields';

export type InstantImportInvitation = {
  /** The key under which the answer is remembered. */
  tooltipId: string;
  store: StoreNode;
  /** The user's existing connection, if it is to be updated. */
  storeConnection?: StoreConnectionEdge;
};

/**
 * Offers to sign in on a retailer's own page, so that purchases are imported right after the
 * checkout.
 */
export function NewInstantImportModal({
  tooltipId,
  store,
  storeConnection,
}: InstantImportInvitation) {
  const dispatch = useDispatch();
  const { closeSheet } = useSheet();
  const verb = storeConnection ? 'Update' : 'Connect';

  function answer() {
    closeSheet();
    dispatch(setTooltipAsSeen({ tooltipId }));
  }

  function signIn() {
    answer();
    NavigationService.navigate('ConnectStoreContainer', {
      store,
      storeConnectionId: storeConnection?.node.id,
      storeLocation: storeConnection?.node.storeLocation ?? undefined,
      hideTabNav: true,
    });
  }

  return (
    <BottomPanel onPressOutside={answer}>
      <View style={styles.content}>
        <CustomImage source={{ uri: store.imageLink }} style={styles.logo} />
        <Text accessibilityRole="header" numberOfLines={2} style={styles.title}>
          New Instant Import
        </Text>
        <Explanation style={styles.text}>
          {verb} your {store.name} account to import your purchases right after you checkout
        </Explanation>
        <ThemeButton
          onPress={signIn}
          text={storeConnection ? `Update ${store.name} connection` : `Connect ${store.name}`}
          wide
        />
        <ThemeButtonText
          onPress={answer}
          style={styles.later}
          text={storeConnection ? 'Update Later' : 'Not Now'}
        />
      </View>
    </BottomPanel>
  );
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', paddingBottom: 16, paddingHorizontal: 20, paddingTop: 8 },
  logo: { height: 122, width: 170 },
  title: TEXTS.title,
  text: { marginBottom: 20, marginTop: 8 },
  later: { marginTop: 6, paddingVertical: 12 },
});
