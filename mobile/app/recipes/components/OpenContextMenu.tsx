import { type Ref, useEffect, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import { Animated, type HostInstance, Pressable, StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { useCloseOnBack } from '../../components/sheets/useCloseOnBack';
import { completeOnboardingStep } from '../../core/actions/onboardingActions';
import { logError } from '../../core/logging/log';
import type { HeldPoint } from '../../platform/controls/HoldAndDrag.types';
import { createTransition, Moving } from '../../platform/controls/movement';
import { holdFocus } from '../../platform/keysAndFocus/modalFocus';
import { screen } from '../../platform/screen/screen';
import { isIphoneX } from '../../platform/settings/deviceFacts';
import type { HeldRecipeCard } from '../contextMenu';
import {
  type ContextMenuActionType,
  getVisibleActions,
  RecipeContextMenuAction,
  runContextMenuAction,
} from '../contextMenuActions';
import { ButtonMovement, MenuMovement } from '../contextMenuMovement';
import { getButtonCoordinates, getLabelPlace } from '../contextMenuPlaces';
import { ContextMenuButton } from './ContextMenuButton';
import { DynamicRecipeColumnItem } from './DynamicRecipeColumnItem';
import { useMenuHighlight } from './useMenuHighlight';

export type OpenContextMenuRef = {
  highlight: (point: HeldPoint) => void;
  release: () => void;
};

export type OpenContextMenuProps = {
  card: HeldRecipeCard;
  onClosed: () => void;
  ref: Ref<OpenContextMenuRef>;
};

/**
 * Calculates all positions inside the application, which has margins at its sides in a wide window.
 */
function layOut(held: HeldRecipeCard) {
  const window = screen.measureLayout();
  const margin = (window.fullWidth - window.width) / 2;
  const card = { ...held, fingerX: held.fingerX - margin, pageX: held.pageX - margin };
  const places = getButtonCoordinates(card, window);
  const buttons = getVisibleActions(card).map(type => {
    const place = places[type];
    const fromFinger = { x: card.fingerX - place.x, y: card.fingerY - place.y };
    return { type, place, movement: new ButtonMovement(fromFinger) };
  });
  return { buttons, card, label: getLabelPlace(card, window, isIphoneX), margin };
}

/** A white circle that grows from the finger until it covers the screen. */
const Veil = ({ card, movement }: { card: HeldRecipeCard; movement: MenuMovement }) => (
  <Animated.View
    style={[
      styles.veil,
      {
        left: card.fingerX,
        opacity: movement.veil.interpolate({
          inputRange: [0, 0.6, 1],
          outputRange: [0, 0.4, 0.98],
        }),
        top: card.fingerY,
        transform: [
          { scale: movement.veil.interpolate({ inputRange: [0, 1], outputRange: [1, 100] }) },
        ],
      },
    ]}
  />
);

const PressedCard = ({ card, movement }: { card: HeldRecipeCard; movement: MenuMovement }) => {
  const scale = movement.leaving.interpolate({ inputRange: [0, 1], outputRange: [0.98, 1] });
  return (
    <Animated.View
      pointerEvents="none"
      style={[
        styles.card,
        { left: card.pageX, top: card.pageY, transform: [{ scale }], width: card.itemWidth },
      ]}
    >
      <DynamicRecipeColumnItem
        disabled
        item={{ node: card.recipe }}
        listWidth={card.listWidth}
        noText
        numberOfColumns={card.numberOfColumns}
      />
    </Animated.View>
  );
};

/** Keeps its last text while it fades out. */
function Label({ armed, style }: { armed?: ContextMenuActionType; style: object }) {
  const [lastArmed, setLastArmed] = useState(armed);
  if (armed && armed !== lastArmed) setLastArmed(armed);
  return (
    <Moving.View
      aria-hidden
      pointerEvents="none"
      style={[styles.label, style, FADE, { opacity: armed ? 1 : 0 }]}
    >
      <Text style={styles.labelText}>{lastArmed && RecipeContextMenuAction[lastArmed].name}</Text>
    </Moving.View>
  );
}

/** The menu of a recipe card, arranged around the finger that holds the card. */
export default function OpenContextMenu({ card: held, onClosed, ref }: OpenContextMenuProps) {
  const dispatch = useDispatch();
  const [{ buttons, card, label, margin }] = useState(() => layOut(held));
  const [movement] = useState(() => new MenuMovement());
  const { armed, arm, getArmed, highlight } = useMenuHighlight(buttons);
  const isClosing = useRef(false);
  const view = useRef<HostInstance>(null);
  const { isPinned } = card;

  useEffect(() => {
    movement.open();
    for (const button of buttons) button.movement.springOut();
  }, [movement, buttons]);

  useLayoutEffect(
    // A menu that follows the finger doesn't need the keyboard focus.
    () => (isPinned && view.current ? holdFocus(view.current) : undefined),
    [isPinned],
  );

  const act = (type: ContextMenuActionType) => {
    try {
      runContextMenuAction(type, card);
      dispatch(completeOnboardingStep('RECIPE_CARD_INTERACTIONS'));
    } catch (error) {
      logError(error);
    }
  };
  const close = (chosen?: ContextMenuActionType) => {
    if (isClosing.current) return;
    isClosing.current = true;
    movement.close(() => {
      if (chosen) act(chosen);
      onClosed();
    });
  };
  useCloseOnBack(() => close());

  useImperativeHandle(ref, () => ({
    highlight: point => highlight({ ...point, absoluteX: point.absoluteX - margin }),
    release: () => close(getArmed()),
  }));

  return (
    <View
      accessibilityViewIsModal
      aria-label="Recipe actions"
      ref={view}
      role="dialog"
      style={styles.screen}
    >
      <Veil card={card} movement={movement} />
      <Pressable accessible={false} onPress={() => close()} style={styles.outside} tabIndex={-1} />
      <PressedCard card={card} movement={movement} />
      <Label armed={armed} style={label} />
      <View
        aria-label="Recipe actions"
        pointerEvents="box-none"
        role="menu"
        style={StyleSheet.absoluteFill}
      >
        {buttons.map(button => (
          <ContextMenuButton
            button={button}
            isArmed={armed === button.type}
            key={button.type}
            leaving={movement.leaving}
            onHighlight={isPinned ? isOn => arm(isOn ? button.type : undefined) : undefined}
            onPress={() => close(button.type)}
          />
        ))}
      </View>
    </View>
  );
}

const FADE = createTransition(['opacity'], 250);

const styles = StyleSheet.create({
  screen: { ...StyleSheet.absoluteFill, overflow: 'hidden' },
  veil: {
    backgroundColor: 'white',
    borderRadius: 25,
    boxShadow: '0 0 15px white',
    height: 50,
    position: 'absolute',
    width: 50,
  },
  outside: { ...StyleSheet.absoluteFill, cursor: 'auto' },
  card: { flexDirection: 'row', position: 'absolute' },
  label: { position: 'absolute' },
  labelText: { color: 'black', fontFamily: 'Lato-Black', fontSize: 25 },
});
