import { StyleSheet, View } from 'react-native';
import { OptionsButton } from '../../components/buttons/HeaderButtons';
import { HeaderPill } from '../../components/buttons/HeaderPill';
import { IconButton } from '../../components/buttons/IconButton';
import { Loading } from '../../components/waiting/Loading';
import { THEME_GREEN } from '../../core/theme/colors';

type Props = {
  isKnown: boolean;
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
  isFavorite,
  isSharing,
  onBack,
  onShare,
  onToggleFavorite,
  onOptions,
}: Props) => (
  <View style={styles.bar}>
    <IconButton label="Back" name="angle-left" onPress={onBack} size={38} style={styles.back} />
    {isSharing ? (
      <View style={styles.sharing}>
        <Loading color={THEME_GREEN} size="small" spinner />
      </View>
    ) : (
      <HeaderPill disabled={!isKnown} icon="share" onPress={onShare} text="Share" />
    )}
    <HeaderPill
      disabled={!isKnown}
      icon={isFavorite ? 'bookmark' : 'bookmark-o'}
      isOn={isFavorite}
      onPress={onToggleFavorite}
      text={isFavorite ? 'Saved' : 'Save'}
    />
    <OptionsButton label="Product options" onPress={onOptions} />
  </View>
);

const styles = StyleSheet.create({
  bar: { alignItems: 'center', flexDirection: 'row', gap: 8, minHeight: 45, paddingHorizontal: 10 },
  back: { flex: 1, justifyContent: 'center', minHeight: 40 },
  sharing: { width: 89 },
});
