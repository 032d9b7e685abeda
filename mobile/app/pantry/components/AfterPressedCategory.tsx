import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { whenIdle } from '../../components/common/loadLater';
import { firstSight } from '../../platform/firstSight';
import type { PantryCategoryEdge } from '../catalog/purchasesCatalog';

type Props = {
  categories: readonly PantryCategoryEdge[];
  onOpenCategory?: (category: PantryCategoryEdge) => void;
  children: ReactNode;
};

/**
 * Opens the category that was pressed while the application was loading. The pantry itself is
 * rendered behind it, as soon as there is time.
 */
export function AfterPressedCategory({ categories, onOpenCategory, children }: Props) {
  const [pressed] = useState(
    () => onOpenCategory && categories.find(({ node }) => firstSight.takePressOn(node.name)),
  );
  const [isRendered, setIsRendered] = useState(!pressed);

  const open = useEffectEvent(() => {
    if (!pressed) return;
    onOpenCategory?.(pressed);
    whenIdle().then(() => setIsRendered(true));
  });
  useEffect(open, []);

  return isRendered && children;
}
