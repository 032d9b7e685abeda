import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { saveAfterPause, saveInOrder, saveUnlessUndone } from '../../core/session/savesInOrder';
import { showFailure } from '../../core/toast/failures';
import { triggerHapticFeedback } from '../../platform/haptics';

const PAUSE_AFTER_LAST_PRESS_MS = 800;
const UNDO_WINDOW_MS = 3000;

const toHundredths = (quantity: number) => Number(quantity.toFixed(2));

/** Where a press leads: below 1 in tenths, unless only whole ones make sense. */
export const STEPS = {
  tenths: {
    up: (quantity: number) => toHundredths(quantity + (quantity < 1 ? 0.1 : 1)),
    down: (quantity: number) => toHundredths(Math.max(quantity - (quantity > 1 ? 1 : 0.1), 0.1)),
  },
  whole: {
    up: (quantity: number) => toHundredths(quantity + 1),
    down: (quantity: number) => toHundredths(Math.max(quantity - 1, 1)),
  },
};

/** Rejects when it failed, which is then shown; `false` means that the user knows already. */
type Saving = Promise<unknown>;

type Options = {
  /** The id of what is counted. When a list reuses the buttons for another one, everything starts anew. */
  of?: string;
  /** What stands for it at the back end: `list item`, `cart item`. */
  entry: string;
  /** The entry's id; absent until there is one, and what was chosen by then is saved to it. */
  id?: string;
  /** As it is known to be stored; null where the add button belongs. */
  quantity: number | null;
  steps?: keyof typeof STEPS;
  /** Whether a changed `quantity` is taken over: always, only when the entry has just arrived, or never. */
  follows?: 'always' | 'arrival' | 'never';

  /** Without it the quantity is a plain counter. */
  save?: (quantity: number, id: string) => Saving;
  pauseMs?: number;
  /**
   * Resolves to the new entry's id, if the answer tells it; to null when the entry is made later and
   * without the quantity, which is then saved to it.
   */
  add?: (quantity: number) => Saving;
  /** More than 0 collects the first steps into the add, which a removal then takes back. */
  addPauseMs?: number;
  remove?: (id?: string) => Saving;
  /** 0 sends a removal at once, in place of a quantity that still waits. */
  undoWindowMs?: number;
  /** Shows a change that isn't saved yet in other places too; returns how to take it off again. */
  show?: (quantity: number | null) => (() => void) | undefined;
  /** An add or a removal is shown here before it is saved. */
  optimistic?: boolean;

  /** Called with every new quantity at once, and with the stored one when saving failed. */
  onChange?: (quantity: number) => void;
  /** A removal starts; `cancel` stops it unless it has been sent, and returns whether it did. */
  onRemove?: (cancel: () => boolean) => void;
  /** The removal was cancelled or has failed. */
  onUndoRemove?: () => void;
};

/** What saves need to know when their time comes, also after the buttons have gone. */
type Counted = {
  of?: string;
  id?: string;
  saved: number | null;
  /** Chosen before there was an entry to save it to. */
  unsent?: number;
  latestPress: number;
  isAddWaiting: boolean;
  cancelRemoval?: () => boolean;
};

type Shown = {
  counted: Counted;
  quantity: number | null;
  /** The user's quantity is still on its way: older ones must not replace it. */
  isChanging: boolean;
  isRemoving: boolean;
  known: Pick<Options, 'id' | 'quantity'>;
};

const firstShown = ({ of, id, quantity }: Options): Shown => ({
  counted: { of: of ?? id, id, saved: quantity, latestPress: 0, isAddWaiting: false },
  quantity,
  isChanging: false,
  isRemoving: false,
  known: { id, quantity },
});

function withNews(shown: Shown, options: Options): Shown {
  const { of, id, quantity, follows = 'always' } = options;
  const { known, counted, isChanging, isRemoving } = shown;
  if ((of ?? id) !== counted.of) return firstShown(options);
  if (id === known.id && quantity === known.quantity) return shown;
  const isWanted = follows === 'always' || (follows === 'arrival' && !known.id && !!id);
  const isFollowed = isWanted && !isChanging && !isRemoving;
  return { ...shown, known: { id, quantity }, quantity: isFollowed ? quantity : shown.quantity };
}

/**
 * A quantity that the user changes with quick presses: shown at once, saved after the last press and
 * before signing out, and given back when that fails. Faces draw it, mostly with `QuantityPill`.
 */
export function useQuantity(options: Options) {
  const [held, setShown] = useState(() => firstShown(options));
  const shown = withNews(held, options);
  if (shown !== held) setShown(shown);
  const { counted } = shown;
  const quantity = shown.isRemoving && options.optimistic ? null : shown.quantity;

  const update = (news: Partial<Shown>) =>
    setShown(latest => (latest.counted === counted ? { ...latest, ...news } : latest));

  const lines = () => {
    const own = `${options.entry} for ${counted.of}`;
    return counted.id ? [own, `${options.entry} ${counted.id}`] : [own];
  };

  async function change(wanted: number, save: () => Saving, pauseMs: number) {
    if (!shown.isChanging) counted.saved = quantity;
    counted.latestPress += 1;
    const press = counted.latestPress;
    const saving =
      pauseMs > 0 ? saveAfterPause(lines(), save, pauseMs) : saveInOrder(lines(), save);
    // Only now: an earlier change may just have been sent, and this one has to show on top of it.
    const takeOff = options.show?.(wanted);
    const isSaved = await succeeds(saving);
    takeOff?.();
    if (press !== counted.latestPress || counted.unsent) return;
    if (isSaved) return update({ isChanging: false });
    update({ isChanging: false, quantity: counted.saved });
    if (counted.saved) options.onChange?.(counted.saved);
  }

  const saveQuantity = (wanted: number) =>
    change(
      wanted,
      async () => {
        if (!counted.id) {
          counted.unsent = wanted;
          return;
        }
        const answer = await options.save?.(wanted, counted.id);
        if (answer !== false) counted.saved = wanted;
        return answer;
      },
      options.pauseMs ?? PAUSE_AFTER_LAST_PRESS_MS,
    );

  function saveNew(wanted: number) {
    const { addPauseMs = 0 } = options;
    counted.isAddWaiting = addPauseMs > 0;
    const save = async () => {
      counted.isAddWaiting = false;
      const id = await options.add?.(wanted);
      if (typeof id === 'string') counted.id = id;
      if (id === null && wanted > 1) counted.unsent = wanted;
      if (id !== false) counted.saved = wanted;
      return id;
    };
    return change(wanted, save, addPauseMs);
  }

  const choose = (wanted: number) => {
    triggerHapticFeedback();
    if (counted.cancelRemoval) return;
    update({ quantity: wanted, isChanging: !!options.save });
    options.onChange?.(wanted);
    if (counted.isAddWaiting) saveNew(wanted);
    else if (options.save) saveQuantity(wanted);
  };
  const steps = STEPS[options.steps ?? 'tenths'];

  const saveUnsent = useEffectEvent(() => {
    if (!options.id || options.id === counted.id) return;
    counted.id = options.id;
    const { unsent } = counted;
    counted.unsent = undefined;
    if (unsent && unsent === quantity) saveQuantity(unsent);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: the arrival of an entry
  useEffect(() => saveUnsent(), [options.id]);

  // What is still on its way is saved, but no longer of interest here.
  useEffect(
    () => () => {
      counted.latestPress += 1;
    },
    [counted],
  );

  function add() {
    // It is still there.
    if (counted.cancelRemoval?.()) return;
    counted.id = undefined;
    if (options.optimistic) update({ quantity: 1, isChanging: true, isRemoving: false });
    saveNew(1);
  }

  function remove() {
    if (counted.cancelRemoval) return;
    const { optimistic, undoWindowMs = UNDO_WINDOW_MS } = options;
    counted.isAddWaiting = false;
    update({ isRemoving: true });
    const takeOff = options.show?.(null);

    const end = (isRemoved: boolean) => {
      counted.cancelRemoval = undefined;
      if (isRemoved) counted.unsent = undefined;
      takeOff?.();
      setShown(latest => {
        // Added again in the meantime, it has a new quantity.
        if (latest.counted !== counted || !latest.isRemoving) return latest;
        if (!isRemoved || !optimistic) return { ...latest, isRemoving: false };
        return { ...latest, isRemoving: false, isChanging: false, quantity: null };
      });
      if (!isRemoved) options.onUndoRemove?.();
    };
    const send = async () => options.remove?.(counted.id);
    const sendInOrder = async () => end(await succeeds(saveInOrder(lines(), send)));

    let callOff = () => false;
    if (undoWindowMs > 0) callOff = saveUnlessUndone(lines(), sendInOrder, undoWindowMs);
    else succeeds(saveAfterPause(lines(), send, 0)).then(end);
    counted.cancelRemoval = () => {
      const isCancelled = callOff();
      if (isCancelled) end(false);
      return isCancelled;
    };
    options.onRemove?.(counted.cancelRemoval);
  }

  const changes = {
    increase: () => choose(steps.up(quantity ?? 0)),
    decrease: () => choose(steps.down(quantity ?? 0)),
    add,
    remove,
  };
  return { quantity, ...useStable(changes) };
}

type Changes = Record<'increase' | 'decrease' | 'add' | 'remove', () => void>;

/** The same four functions at every render, so that the buttons of a long list don't render again. */
function useStable(changes: Changes) {
  const latest = useRef(changes);
  useEffect(() => {
    latest.current = changes;
  });
  const [stable] = useState<Changes>(() => ({
    increase: () => latest.current.increase(),
    decrease: () => latest.current.decrease(),
    add: () => latest.current.add(),
    remove: () => latest.current.remove(),
  }));
  return stable;
}

async function succeeds(saving: Saving) {
  try {
    return (await saving) !== false;
  } catch (error) {
    showFailure(error);
    return false;
  }
}
