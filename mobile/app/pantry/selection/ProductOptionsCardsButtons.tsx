import { useEffect, useRef, useState } from 'react';
import { Image, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { logError } from '../../core/logging/log';
import { TEXTS } from '../../core/theme/texts';
import { PLATFORM_STYLES } from '../../platform/screen/platformStyles';
import { textScale } from '../../platform/screen/textScale';
import type { ProductOptionsButton } from './productOptionsButtons';
import type { ProductOptionsCardOptions } from './productOptionsCards';
import { SELECTION_ACTIONS } from './selectionActions';
import { attempt, type Card, type CardOperations } from './selectionCard';

type Props = CardOperations & { options: ProductOptionsCardOptions };

const newIds = (known: string[], next: string[]) => next.filter(id => !known.includes(id));

/** The buttons for the selected products. After an action, its button is replaced by "UNDO". */
export function ProductOptionsCardsButtons({ options, ...operations }: Props) {
  const { selectItems, resetTimeout, stopTimeout } = operations;
  const [buttons, setButtons] = useState(options.buttonsSet.buttons);
  const known = useRef(options);
  const isActionTaken = useRef(false);
  /**
   * The buttons whose action is still running, so that the second half of a double tap is ignored.
   */
  const underWay = useRef(new Set<string>());
  // Each card has its own undo functions, because a toast's "Undo" can still be pressed after the
  // card has closed.
  const [undos] = useState<Card['undos']>({});

  useEffect(() => {
    const before = known.current;
    if (options === before) return;
    known.current = options;
    if (isActionTaken.current && options.ids.length !== before.ids.length) {
      // The user has changed the selection, so its actions can be used again.
      isActionTaken.current = false;
      stopTimeout();
      const { ids, purchaseIds } = options;
      selectItems(newIds(before.ids, ids), newIds(before.purchaseIds, purchaseIds), true);
    }
    setButtons(options.buttonsSet.buttons);
  }, [options, selectItems, stopTimeout]);

  async function act({ id, func, startTimeout }: ProductOptionsButton) {
    resetTimeout();
    if (underWay.current.has(id)) return;
    underWay.current.add(id);
    const card = { ...operations, options, undos };
    const isDone = await attempt(() => SELECTION_ACTIONS[func](card));
    underWay.current.delete(id);
    if (!isDone) return;

    try {
      const { postAction, sideEffect } = options.buttonsSet;
      options.customSideEffect?.();
      setButtons(shown =>
        shown
          .flatMap(button => (button.id === id && postAction?.[id]) || [button])
          .flatMap(button => sideEffect?.[id]?.[button.id] ?? [button]),
      );
      isActionTaken.current = true;
      if (startTimeout) resetTimeout(true);
      else stopTimeout();
    } catch (error) {
      logError(error);
    }
  }

  return (
    <View style={styles.row}>
      {buttons.map(button => (
        <TouchableOpacity
          accessibilityRole="button"
          key={button.id}
          onPress={() => act(button)}
          style={[styles.button, button.containerStyle]}
        >
          <Image
            resizeMode="contain"
            source={button.icon}
            style={[styles.icon, button.style]}
            tintColor="white"
          />
          <Text numberOfLines={1} style={styles.name}>
            {button.name}
          </Text>
        </TouchableOpacity>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    alignSelf: 'center',
    flexDirection: 'row',
    maxWidth: 480,
    width: '100%',
  },
  // The same height as the tab bar that it covers, because toasts appear right above that.
  button: {
    alignItems: 'center',
    flex: 1,
    gap: 3,
    height: PLATFORM_STYLES.bottomTabsHeight,
    justifyContent: 'center',
  },
  icon: { height: 28, width: 28 },
  // The longest name fills a third of a phone's width at this size.
  name: { ...TEXTS.mark, fontSize: Math.min(TEXTS.mark.fontSize, 12 / textScale) },
});
