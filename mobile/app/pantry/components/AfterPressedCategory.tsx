import { type ReactNode, useState } from 'react';
import { useOnMount } from '../../components/hooks/useOnMount';
import { whenIdle } from '../../components/waiting/loadLater';
import { firstSight } from '../../platform/startUp/firstSight';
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

  useOnMount(() => {
    if (!pressed) return;
    onOpenCategory?.(pressed);
    whenIdle().then(() => setIsRendered(true));
  });

  return isRendered && children;
}
