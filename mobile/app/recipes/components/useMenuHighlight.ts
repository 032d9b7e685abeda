import { useRef, useState } from 'react';
import type { HeldPoint } from '../../platform/controls/HoldAndDrag.types';
import { triggerHapticFeedback } from '../../platform/screen/haptics';
import type { ContextMenuActionType } from '../contextMenuActions';
import type { ButtonMovement } from '../contextMenuMovement';
import { BUTTON_SIZE, type ButtonPlace } from '../contextMenuPlaces';

export type MenuButton = {
  type: ContextMenuActionType;
  place: ButtonPlace;
  movement: ButtonMovement;
};

/** If the finger is closer than this, the nearest button moves with it. */
const FOLLOWS_PX = 70;
/**
 * If the finger is closer than this, the button is armed: its action runs when the finger is
 * lifted.
 */
const ARMED_PX = 55;

const distanceTo = ({ place }: MenuButton, { absoluteX, absoluteY }: HeldPoint) =>
  Math.hypot(absoluteX - place.x - BUTTON_SIZE / 2, absoluteY - place.y - BUTTON_SIZE / 2);

/** Tracks which button the finger points at, and moves the buttons accordingly. */
export function useMenuHighlight(buttons: readonly MenuButton[]) {
  const following = useRef<MenuButton>(undefined);
  // Also kept in a ref, because the user may lift the finger before the last change has rendered.
  const latest = useRef<ContextMenuActionType>(undefined);
  const [armed, setArmed] = useState<ContextMenuActionType>();

  const arm = (type?: ContextMenuActionType) => {
    if (type === latest.current) return;
    if (type) triggerHapticFeedback();
    latest.current = type;
    setArmed(type);
  };

  const follow = (button: MenuButton, distance: number, point: HeldPoint) => {
    const finger = { x: point.translationX, y: point.translationY };
    if (following.current && following.current !== button) {
      following.current.movement.rest();
      button.movement.approach(finger, distance);
    } else button.movement.follow(finger, distance);
    following.current = button;
  };

  const highlight = (point: HeldPoint) => {
    const measured = buttons.map(button => ({ button, distance: distanceTo(button, point) }));
    const nearest = measured.reduce((best, other) =>
      other.distance < best.distance ? other : best,
    );
    if (nearest.distance <= FOLLOWS_PX) follow(nearest.button, nearest.distance, point);
    else if (following.current) {
      following.current.movement.rest();
      following.current = undefined;
      arm();
    }
    const candidate = measured.findLast(({ distance }) => distance < ARMED_PX);
    if (candidate) arm(candidate.button.type);
  };

  return { armed, arm, getArmed: () => latest.current, highlight };
}
