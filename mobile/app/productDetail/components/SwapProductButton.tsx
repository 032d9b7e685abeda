import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Loading } from '../../components/common/Loading';
import { ThemeButton } from '../../components/common/ThemeButton';
import { NavigationService } from '../../core/navigation/navigationService';
import { showFailure } from '../../core/toast/failures';

type Props = {
  /** Returns whether the product was swapped: the screen is left then. */
  onSwapProduct: () => Promise<boolean>;
  /** The product is the one to be replaced, not one that may replace it. */
  notCandidate?: boolean;
  disabled: boolean;
};

/** On the screen of a product that was opened to swap it. */
export function SwapProductButton({ onSwapProduct, notCandidate, disabled }: Props) {
  const [isSwapping, setSwapping] = useState(false);

  const swap = async () => {
    setSwapping(true);
    try {
      if (await onSwapProduct()) {
        NavigationService.goBack();
        return;
      }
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
  area: { height: 75, paddingHorizontal: 20, paddingVertical: 5 },
  icon: { marginRight: 10 },
});
