import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { Loading } from '../../components/waiting/Loading';
import { showFailure } from '../../core/toast/failures';

type Props = {
  /** Resolves to whether the product was swapped. If so, it has also closed this screen. */
  onSwapProduct: () => Promise<boolean>;
  /** The product on screen is the one to be replaced, and not a candidate to replace it. */
  notCandidate?: boolean;
  disabled: boolean;
};

/** Shown on a product's screen that was opened to swap the product. */
export function SwapProductButton({ onSwapProduct, notCandidate, disabled }: Props) {
  const [isSwapping, setSwapping] = useState(false);

  const swap = async () => {
    setSwapping(true);
    try {
      if (await onSwapProduct()) return;
    } catch (error) {
      showFailure(error);
    }
    setSwapping(false);
  };

  return (
    <View style={styles.area}>
      <ThemeButton
        disabled={isSwapping || disabled}
        icon={
          isSwapping ? (
            <Loading color="white" size="small" spinner />
          ) : (
            <FontAwesome color="white" name="exchange" size={16} />
          )
        }
        iconStyle={styles.icon}
        onPress={swap}
        text={notCandidate ? 'Swap this Product' : 'Swap to this Product'}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  area: { minHeight: 75, paddingHorizontal: 20, paddingVertical: 5 },
  icon: { marginRight: 10 },
});
