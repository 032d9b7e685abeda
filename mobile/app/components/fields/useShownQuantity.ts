import { useEffect, useState } from 'react';

export type QuantityData = {
  /**
   * The id of the counted product. When a list reuses the buttons for another product, the state is
   * reset.
   */
  of?: string;
  /**
   * The entry's id. A quantity that was chosen before the entry exists is saved when its id
   * arrives.
   */
  id?: string;
  /** The stored quantity; null while there is no entry. */
  quantity: number | null;
  /**
   * Whether the buttons adopt a new `quantity`: always, only when the entry has just been created,
   * or never.
   */
  follows?: 'always' | 'arrival' | 'never';
};

/** What delayed saves need when they run, even after the component has unmounted. */
type Counted = {
  of?: string;
  id?: string;
  saved: number | null;
  /** The quantity that was chosen before there was an entry to save it to. */
  unsent?: number;
  latestPress: number;
  isAddWaiting: boolean;
  cancelRemoval?: () => boolean;
};

type Shown = {
  counted: Counted;
  quantity: number | null;
  /** The user's quantity isn't saved yet, so an older one must not replace it. */
  isChanging: boolean;
  isRemoving: boolean;
  known: Pick<QuantityData, 'id' | 'quantity'>;
};

const firstShown = ({ of, id, quantity }: QuantityData): Shown => ({
  counted: { of: of ?? id, id, saved: quantity, latestPress: 0, isAddWaiting: false },
  quantity,
  isChanging: false,
  isRemoving: false,
  known: { id, quantity },
});

function withNews(shown: Shown, data: QuantityData): Shown {
  const { of, id, quantity, follows = 'always' } = data;
  const { known, counted, isChanging, isRemoving } = shown;
  if ((of ?? id) !== counted.of) return firstShown(data);
  if (id === known.id && quantity === known.quantity) return shown;
  const isWanted = follows === 'always' || (follows === 'arrival' && !known.id && !!id);
  const isFollowed = isWanted && !isChanging && !isRemoving;
  return { ...shown, known: { id, quantity }, quantity: isFollowed ? quantity : shown.quantity };
}

/**
 * Returns what quantity buttons show: the stored quantity, or the user's until it is saved. `update`
 * does nothing when the buttons have moved on to another product.
 */
export function useShownQuantity(data: QuantityData) {
  const [held, setShown] = useState(() => firstShown(data));
  const shown = withNews(held, data);
  if (shown !== held) setShown(shown);
  const { counted } = shown;

  // After unmounting or switching to another product, running saves go on, but no longer update
  // these buttons.
  useEffect(
    () => () => {
      counted.latestPress += 1;
    },
    [counted],
  );

  const update = (change: Partial<Shown> | ((latest: Shown) => Partial<Shown>)) =>
    setShown(latest => {
      if (latest.counted !== counted) return latest;
      return { ...latest, ...(typeof change === 'function' ? change(latest) : change) };
    });
  return { ...shown, update };
}
