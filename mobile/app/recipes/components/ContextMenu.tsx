import { useImperativeHandle, useRef, useState } from 'react';
import { lazyComponent } from '../../components/waiting/lazyComponent';
import { track } from '../../core/analytics/track';
import { type HeldRecipeCard, setContextMenuRef } from '../contextMenu';
import type { OpenContextMenuProps, OpenContextMenuRef } from './OpenContextMenu';

const OpenContextMenu = lazyComponent<OpenContextMenuProps>(() => import('./OpenContextMenu'), {
  Waiting: () => null,
});

/**
 * Shows the menu of a recipe card that is pressed and held. It is mounted once, above all screens.
 */
export function ContextMenu() {
  const [held, setHeld] = useState<{ card: HeldRecipeCard; opening: number }>();
  const openMenu = useRef<OpenContextMenuRef>(null);
  const openings = useRef(0);

  useImperativeHandle(setContextMenuRef, () => ({
    show: card => {
      track('RECIPE_ACTION_BUTTONS_OPENED', {
        recipe_id: card.recipe.id,
        recipe_position: card.recipePosition,
      });
      openings.current += 1;
      setHeld({ card, opening: openings.current });
    },
    onHighlightButton: point => openMenu.current?.highlight(point),
    hide: () => {
      // The user may lift the finger before the menu's code has loaded.
      if (openMenu.current) openMenu.current.release();
      else setHeld(undefined);
    },
    getVisible: () => !!held,
  }));

  if (!held) return null;
  return (
    <OpenContextMenu
      card={held.card}
      key={held.opening}
      onClosed={() => setHeld(undefined)}
      ref={openMenu}
    />
  );
}
