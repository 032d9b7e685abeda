import { memo, type ReactNode, useRef } from 'react';
import {
  Image,
  type ImageSourcePropType,
  type StyleProp,
  StyleSheet,
  Text,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native';
import { CONTROL_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import type { Maybe } from '../../core/utils/maybe';
import { countsEachPress, isInBurst } from '../../platform/controls/strayPresses';
import { useLatestCallback } from '../hooks/useLatestCallback';

type PictureButtonProps = {
  name: string;
  icon: ImageSourcePropType;
  iconSize?: number;
  onPress?: () => void;
  /** The button counts up or down. */
  counts?: boolean;
  style?: StyleProp<ViewStyle>;
};

// When a long list reuses the pill for another row, the buttons needn't render again.
const PictureButton = memo(function PictureButton({
  name,
  icon,
  iconSize = 20,
  onPress,
  counts,
  style,
}: PictureButtonProps) {
  return (
    <TouchableOpacity
      accessibilityLabel={name}
      accessibilityRole="button"
      disabled={!onPress}
      hitSlop={8}
      onPress={onPress}
      ref={counts ? countsEachPress : undefined}
      style={[styles.button, !onPress && styles.disabled, style]}
    >
      <Image resizeMode="contain" source={icon} style={{ height: iconSize, width: iconSize }} />
    </TouchableOpacity>
  );
});

type Props = {
  /** The quantity, as text. */
  children: ReactNode;
  /** What is counted. In a list, screen readers couldn't tell the buttons apart without it. */
  of?: Maybe<string>;
  onIncrease: () => void;
  /** Without it, the left button removes the entry, or is disabled if there is no `onRemove`. */
  onDecrease?: () => void;
  onRemove?: () => void;
  condense?: boolean;
  iconSize?: number;
};

const TRASH = require('../../../assets/icons/productOptions/trash.png');

/**
 * At the smallest quantity, the bin takes the place of the minus, and isn't meant by presses
 * that still count down.
 */
function useLeftButton({ onDecrease, onRemove }: Pick<Props, 'onDecrease' | 'onRemove'>) {
  const isCounting = useRef(false);
  const decrease = () => {
    isCounting.current = true;
    onDecrease?.();
  };
  const remove = () => {
    isCounting.current &&= isInBurst();
    if (!isCounting.current) onRemove?.();
  };
  return { decrease: useLatestCallback(decrease), remove: useLatestCallback(remove) };
}

/** Shows a quantity between the buttons that change it. */
export function QuantityPill({
  children,
  of: counted,
  onIncrease,
  onDecrease,
  onRemove,
  condense,
  iconSize,
}: Props) {
  const look = { iconSize, style: condense && styles.condensedButton };
  const { decrease, remove } = useLeftButton({ onDecrease, onRemove });
  const named = (action: string) => (counted ? `${action} ${counted}` : action);
  return (
    <View style={styles.row}>
      <View style={[styles.pill, condense && styles.condensedPill]}>
        {onDecrease || !onRemove ? (
          <PictureButton
            {...look}
            counts
            icon={require('../../../assets/icons/cart/bt-minus.png')}
            name={named('Less')}
            onPress={onDecrease && decrease}
          />
        ) : (
          <PictureButton {...look} icon={TRASH} name={named('Remove')} onPress={remove} />
        )}
        <Text numberOfLines={1} style={styles.quantity}>
          {children}
        </Text>
        <PictureButton
          {...look}
          counts
          icon={require('../../../assets/icons/cart/bt-more.png')}
          name={named('More')}
          onPress={onIncrease}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row' },
  pill: {
    alignItems: 'center',
    backgroundColor: 'white',
    borderColor: CONTROL_GRAY,
    borderRadius: 20,
    borderWidth: 1,
    flexDirection: 'row',
    minHeight: 38,
    justifyContent: 'space-between',
    minWidth: 125,
  },
  condensedPill: { minHeight: 36, minWidth: 100 },
  button: { alignItems: 'center', height: 36, justifyContent: 'center', width: 40 },
  disabled: { opacity: 0.3 },
  condensedButton: { width: 32 },
  quantity: { ...TEXTS.label, textAlign: 'center' },
});
