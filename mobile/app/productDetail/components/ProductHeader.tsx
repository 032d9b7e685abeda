import { StyleSheet, View } from 'react-native';
import { HeaderPill, SavePill } from '../../components/buttons/HeaderPill';
import { DetailHeader } from '../../components/headers/DetailHeader';
import { Loading } from '../../components/waiting/Loading';
import { THEME_GREEN } from '../../core/theme/colors';

type Props = {
  isKnown: boolean;
  /** Somebody has opened a link, which only contains the product's id. */
  isNameless: boolean;
  isFavorite: boolean;
  isSharing: boolean;
  onBack: () => void;
  onShare: () => void;
  onToggleFavorite: () => void;
  onOptions: () => void;
};

/** The product screen's top bar. */
export const ProductHeader = ({
  isKnown,
  isNameless,
  isFavorite,
  isSharing,
  onBack,
  onShare,
  onToggleFavorite,
  onOptions,
}: Props) => (
  <DetailHeader
    goBack={onBack}
    onOptions={onOptions}
    optionsDisabled={isNameless}
    optionsLabel="Product options"
  >
    {isSharing ? (
      <View style={styles.sharing}>
        <Loading color={THEME_GREEN} size="small" spinner />
      </View>
    ) : (
      <HeaderPill disabled={!isKnown} icon="share" onPress={onShare} text="Share" />
    )}
    <SavePill disabled={!isKnown} isSaved={isFavorite} onPress={onToggleFavorite} />
  </DetailHeader>
);

// As wide as the button in whose place it stands.
const styles = StyleSheet.create({ sharing: { width: 89 } });
